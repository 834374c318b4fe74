/*
 * Puts together the honours of a profile: weekly and monthly medals side by side, and below them a
 * grid of badges. The slots are made once, one per enum value, and Bind hands each the counts to
 * look itself up in. Medals stay in sight even when not won, while badges hide themselves.
 */
namespace Brelta.Client;

/// <summary>The medals and the badges of a profile.</summary>
public sealed class ProfileHonours : Column
{
    public readonly ProfileMedalSlot[] profileMedalSlots = [.. Enum.GetValues<ProfileMedalServerKey>().Select(key => new ProfileMedalSlot(key))];
    public readonly ProfileBadgeSlot[] profileBadgeSlots = [.. Enum.GetValues<ProfileBadgeServerKey>().Select(key => new ProfileBadgeSlot(key))];
    readonly TextPrefab noBadges = new("profile.no_badges", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center };

    public ProfileHonours()
    {
        Gap = 16;
        // Splits by position, so the first three values of ProfileMedalServerKey must be the
        // weekly ones.
        var medals = new Row { Gap = 16, Children = [Shelf("profile.weekly_medals", profileMedalSlots[..3]), Shelf("profile.monthly_medals", profileMedalSlots[3..])] };
        var badges = new Grid { Columns = 4, Gap = 12, Children = profileBadgeSlots };
        Add(new ProfileHeading("profile.honours"), medals, new ProfilePane { Padding = 20, Children = [badges, noBadges] });
    }

    public void Bind(IReadOnlyDictionary<string, int>? medals, IReadOnlyDictionary<string, int>? badges)
    {
        Active = true;
        foreach (var slot in profileMedalSlots)
            slot.Bind(medals);
        foreach (var slot in profileBadgeSlots)
            slot.Bind(badges);
        // Asked only after the badges are bound, since binding decides which of them are active.
        // Null counts leave none, and the text shows.
        noBadges.Active = !profileBadgeSlots.Any(slot => slot.Active);
    }

    static ProfilePane Shelf(string name, Node[] slots) => new()
    {
        Grow = 1,
        Gap = 8,
        Children = [new TextPrefab(name, Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center }, new Row { Children = slots }],
    };
}
