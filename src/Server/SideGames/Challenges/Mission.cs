namespace Brelta.Server;

public sealed class Mission
{
    /// <summary>The client knows "pass_go" and "metro_land", and times their banners itself.</summary>
    public string key = "";

    public required ChallengeQuestEventKind counts;
    public int target;
    public string? title_fa, title_en, description_fa, description_en;
}
