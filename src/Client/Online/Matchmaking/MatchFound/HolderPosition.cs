namespace Brelta.Client;

/// <summary>A corner of the screen. It stays where it is, whichever way is read.</summary>
public enum HolderPosition { BottomLeft = 0, BottomRight = 1, TopLeft = 2, TopRight = 3 }
