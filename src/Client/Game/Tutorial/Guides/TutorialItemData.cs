namespace Brelta.Client;

/// <summary>One step of a guide.</summary>
/// <param name="icon">The name of a picture.</param>
/// <param name="title">The key of its text.</param>
public sealed record TutorialItemData(string icon, string title);
