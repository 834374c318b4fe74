using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Bills that fly from a purse onto a pile beside the bank and then into it, or out of the bank into a purse. Their number
/// never says how much it was; that stands in the floating number beside them.
/// </summary>
public sealed partial class MoneyStackEffect : Node
{
    /// <summary>Where bills pile up, where they vanish into the bank, and the purse they belong to, for those who name no others.</summary>
    public Node? stackPosition, bankPosition, playerProfilePosition;

    public float billMoveDuration = 0.3f;
    public float billMoveDelay = 0.1f;
    public int moneyCount = 10;

    /// <summary>Bills in each row of the pile, from the lowest.</summary>
    public int[] stackPattern = [4, 3, 2, 1];
    public float stackWidth = 50;
    public float stackHeight = 20;

    /// <summary>The pile. Whatever lies on it goes into the bank with the next sweep.</summary>
    readonly List<Bill> stackedBills = [];

    /// <summary>How long a bill flies, and how long the next one waits behind it.</summary>
    public float flyBillMoveDuration { get; private set; }
    public float flyBillMoveDelay { get; private set; }

    public MoneyStackEffect() => ResetFlyTimingsToDefault();

    float DepartureSeconds => moneyCount * flyBillMoveDelay;

    public void SetFlyTimings(float duration, float delay) => (flyBillMoveDuration, flyBillMoveDelay) = (Math.Max(0.05f, duration), Math.Max(0.01f, delay));

    public void ResetFlyTimingsToDefault() => (flyBillMoveDuration, flyBillMoveDelay) = (billMoveDuration, billMoveDelay);

    public void PayToBank() => PayFromProfile(playerProfilePosition);

    /// <param name="frombank">Else from another seat, whose bills reach the bank first.</param>
    public void ReceiveMoney(bool frombank) => ReceiveToProfile(playerProfilePosition, frombank);

    public void PayFromProfile(Node? profile, Node? stack = null, Node? bank = null)
    {
        if (!CanPlay(profile, stack ??= stackPosition, bank ??= bankPosition))
            return;
        Run(async () =>
        {
            await StackUp(await SendToStack(profile!, stack!), stack!);
            await SweepIntoBank(bank!);
        });
    }

    public void ReceiveToProfile(Node? profile, bool fromBank, Node? bank = null)
    {
        if (!CanPlay(profile, bank ??= bankPosition))
            return;
        Run(async () =>
        {
            if (!fromBank)
                await RealSeconds(DepartureSeconds);
            await SendFromBank(profile!, bank!);
        });
    }

    static bool CanPlay(params ReadOnlySpan<Node?> spots)
    {
        foreach (var spot in spots)
        {
            if (!spot.IsAlive())
                return false;
        }

        return Host.IsWatched;
    }

    async Task<Bill[]> SendToStack(Node profile, Node stack)
    {
        AudioManager.Play("SpendMoney");
        var bills = Fly(profile, stack);
        await RealSeconds(DepartureSeconds);
        return bills;
    }

    async Task SendFromBank(Node profile, Node bank)
    {
        AudioManager.Play("GetMoney");
        Fly(bank, profile, static bill => bill.Destroy());
        await RealSeconds(DepartureSeconds - flyBillMoveDelay + flyBillMoveDuration);
    }

    /// <summary>Sends bills on their way, one after the other and each slightly askew.</summary>
    Bill[] Fly(Node from, Node to, Action<Bill>? arrived = null)
    {
        var start = from.ScreenRect.Center;
        var end = to.ScreenRect.Center;
        var bills = new Bill[moneyCount];
        for (var i = 0; i < moneyCount; i++)
        {
            var bill = bills[i] = Add(new Bill { Turn = i * 7 % 19 - 9 });
            bill.Offset = bill.OffsetAt(start);
            bill.MoveTo(bill.OffsetAt(end), flyBillMoveDuration, Ease.InOutSine).After(i * flyBillMoveDelay).Then(() => arrived?.Invoke(bill));
        }

        return bills;
    }

    async Task StackUp(IReadOnlyList<Bill> bills, Node stack)
    {
        stackedBills.AddRange(bills);
        PutInRows(bills, stack.ScreenRect.Center);
        await RealSeconds(flyBillMoveDelay * bills.Count + 0.1);
    }

    /// <summary>Each row is centred on the spot. Bills for which the pattern has no place stay where they are.</summary>
    void PutInRows(IReadOnlyList<Bill> bills, Vector2 spot)
    {
        var next = 0;
        for (var row = 0; row < stackPattern.Length; row++)
        {
            for (var j = 0; j < stackPattern[row] && next < bills.Count; j++)
            {
                var bill = bills[next++];
                var place = new Vector2(stackWidth * ((1 - stackPattern[row]) / 2f + j), -stackHeight * row);
                Host.Tweens.Kill(bill);
                bill.MoveTo(bill.OffsetAt(spot + place), flyBillMoveDuration, Ease.OutBounce);
                bill.TurnTo(0, flyBillMoveDuration);
            }
        }
    }

    async Task SweepIntoBank(Node bank)
    {
        var bills = stackedBills.ToArray();
        stackedBills.Clear();
        if (bills.Length == 0)
            return;
        Sweep(bills, bank.ScreenRect.Center);
        await Seconds(billMoveDuration * 1.5);
    }

    void Sweep(Bill[] bills, Vector2 bank)
    {
        var drop = stackHeight * (stackPattern.Length - 1);
        foreach (var bill in bills.Reverse())
        {
            Host.Tweens.Kill(bill);
            new Sequence(bill)
                .Add(bill.MoveBy(new Vector2(0, drop), billMoveDuration / 2, Ease.InBack))
                .Add(bill.MoveTo(bill.OffsetAt(bank), billMoveDuration, Ease.InBack))
                .Then(bill.Destroy);
            drop -= stackHeight / 10;
        }
    }
}
