namespace Brelta.Engine;

/// <summary>How strong the letters are: normal for texts, bold for titles, buttons and numbers.</summary>
public enum Weight { Normal, Bold }
