/*
 * Chooses one text for a field by the screen it is on. TextFor draws from the general list or from
 * what Fitting offers, which reads the accounts and text messages of the world at that moment, so
 * that codes and names are ones in use.
 */
using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>What gets written into a field: mostly what the screen asks for, else what people type when they don't care.</summary>
sealed class Typist(World world, string name)
{
    static readonly string[] anything =
    [
        "", " ", "a", "سلام", "hello there", "0", "۱۲۳", "-5", "150", "99999999999999999999", "علی Ali 12", "🎲🙂", "<b>x</b><color=#f00>", "{0} {x", "\"'; --%_\\",
        "{\"type\":\"sticker\"}", "a\nb", "\u200c\u202e", new('و', 300),
    ];

    /// <summary>
    /// One draw in four ignores the screen. GetItems throws on an empty array, so each arm of
    /// Fitting must offer at least one text.
    /// </summary>
    public string TextFor(Target field) => world.Random.GetItems(world.Random.Next(4) == 0 ? anything : Fitting(field.Screen), 1)[0];

    string[] Fitting(Node? screen) => screen switch
    {
        ChangeAccountWithPhonePopup => NumberOrCode(Cast.SparePhoneOf(name)),
        PhoneCodePopup => NumberOrCode($"091200000{name[^2..]}"),
        UncheckedSignInPopup => [$"{name}@example.com", Cast.SpareAddressOf(name)],
        InsertCodePopup_GiftCode => ["salam", "YALDA1405", "turbo"],
        InsertCodePopup_Inviter => [.. Players.Select(player => player.invite_code)],
        SearchPeoplePopup => [.. Players.SelectMany(player => new[] { player.playerName, player.username })],
        GroupsListPopup => [Cast.ClanName, "a", "ب"],
        ChangeNamePopup or GroupFormPopup => [$"Name {world.Random.Next(100)}", $"بازیکن {world.Random.Next(100)}"],
        _ => anything,
    };

    /// <summary>
    /// The first digit is left out of the comparison, so 0912… also matches a number with a country
    /// code in place of the 0. The latest code stands twice in the array and is thus drawn two
    /// times in three.
    /// </summary>
    string[] NumberOrCode(string phone) =>
        world.TextMessages.LastOrDefault(message => message.Phone.EndsWith(phone[1..], StringComparison.Ordinal)) is { Code: var code } ? [phone, code, code] : [phone];

    IEnumerable<PlayerRecord> Players => Cast.Records(world);
}
