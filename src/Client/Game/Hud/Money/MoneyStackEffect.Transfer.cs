namespace Brelta.Client;

// From one purse to another by way of the bank. Transfers wait for each other; what has to come after them can wait too.
public sealed partial class MoneyStackEffect
{
    readonly Queue<Func<Task>> pendingSequences = [];
    List<Action> onSequenceIdle = [];
    bool isPlayingQueue;

    /// <summary>A transfer is on its way. Plain payments and receipts don't count.</summary>
    public bool IsSequenceBusy { get; private set; }

    public void TransferProfileToProfile(Node? payerProfile, Node? receiverProfile, Node? stack = null, Node? bank = null)
    {
        if (!CanPlay(payerProfile, receiverProfile, stack ??= stackPosition, bank ??= bankPosition))
            return;
        pendingSequences.Enqueue(() => Transfer(payerProfile!, receiverProfile!, stack!, bank!));
        if (!isPlayingQueue)
            Run(PlayQueue);
    }

    /// <summary>Calls at once, or when the transfer that is under way has ended; others may still wait then.</summary>
    public void WhenIdle(Action callback)
    {
        if (IsSequenceBusy)
            onSequenceIdle.Add(callback);
        else
            callback();
    }

    async Task PlayQueue()
    {
        isPlayingQueue = true;
        while (pendingSequences.TryDequeue(out var transfer))
        {
            IsSequenceBusy = true;
            await transfer();
            IsSequenceBusy = false;
            var waiting = onSequenceIdle;
            onSequenceIdle = [];
            foreach (var callback in waiting)
                Run(() => Call(callback));
        }

        isPlayingQueue = false;
    }

    /// <summary>Calls back as work of its own, whose failure doesn't hold up the transfers behind it.</summary>
    static Task Call(Action callback)
    {
        callback();
        return Task.CompletedTask;
    }

    async Task Transfer(Node payerProfile, Node receiverProfile, Node stack, Node bank)
    {
        var bills = await SendToStack(payerProfile, stack);
        Run(() => StackUp(bills, stack));
        await SendFromBank(receiverProfile, bank);
        await SweepIntoBank(bank);
    }
}
