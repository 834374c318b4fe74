using System.Globalization;

namespace Brelta.Client;

/// <summary>What the two teams start with. The server has written it under several keys, and red as 0 or as 2.</summary>
public sealed class TeamStartWallets
{
    const int MaxSide = 3;

    readonly Dictionary<int, int> moneyBySide = [];

    public TeamStartWallets(IReadOnlyDictionary<string, string> state)
    {
        for (var side = 0; side <= MaxSide; side++)
        {
            PutTeamMoney(side, state.Int(string.Create(CultureInfo.InvariantCulture, $"teamMoney{side}")));
            PutTeamMoney(side, state.Int(string.Create(CultureInfo.InvariantCulture, $"team_money_{side}")));
        }

        if (state.Trimmed("start_wallet", "startWallet") is not { } text)
            return;
        foreach (var (side, amount) in MatchRecords.TryRead(text, Wire.Parse, "MatchInit", "Failed to parse start_wallet") ?? [])
            PutTeamMoney(FlatMessage.ToInt(side), WireValues.ReadInt(amount));
    }

    /// <summary>Null when the server named no amount for the team.</summary>
    public int? TryResolveTeamMoneyForSide(int side)
    {
        var team = TwoVsTwoTeamSides.Normalize(side);
        var amount = Math.Max(moneyBySide.GetValueOrDefault(team), team == TwoVsTwoTeamSides.Red ? moneyBySide.GetValueOrDefault(0) : 0);
        return amount > 0 ? amount : null;
    }

    /// <summary>Gives every seat the money of its team, also a seat without an entry.</summary>
    public void ApplyTwoVsTwoTeamWalletsFromInitState(List<ParsedPlayerData> entries, IEnumerable<GamePlayerInfo> seats)
    {
        foreach (var seat in seats)
        {
            var side = TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(seat.side, seat.globalSeatIndex);
            if (TryResolveTeamMoneyForSide(side) is not { } money)
                continue;
            var told = entries.Find(entry => entry.playerIndex == seat.playerIndex)?.Seat ?? default;
            entries.RemoveAll(entry => entry.playerIndex == seat.playerIndex);
            entries.Add(ParsedPlayerData.Of(seat, told with { Money = money, Side = side }));
        }
    }

    void PutTeamMoney(int? side, int? amount)
    {
        if ((side, amount) is ({ } key, { } money))
            moneyBySide[key] = Math.Max(money, moneyBySide.GetValueOrDefault(key));
    }
}
