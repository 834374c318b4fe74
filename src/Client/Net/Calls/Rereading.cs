namespace Brelta.Client;

/// <summary>
/// Asks again for something whose answer was lost: soon, since what is known may be wrong meanwhile. After the last pause (backoff)
/// it is given up until somebody needs it.
/// </summary>
/// <remarks>The reading hears how often it was put off, and hands that back when it fails as well.</remarks>
sealed class Rereading
{
    static readonly double[] pauses = [3, 3, 3, 30];

    Timer? next;

    public bool IsDue => next is { IsPending: true };

    public void Cancel() => next?.Cancel();

    public void PutOff(int repeats, Action<int> read)
    {
        Cancel();
        if (repeats < pauses.Length)
            next = Host.Current.After(pauses[repeats], () => read(repeats + 1), ClockKind.Real);
    }
}
