namespace Brelta.Server;

/// <summary>One line to the voice rooms. It is nobody until it has shown a pass.</summary>
sealed class VoiceGuest(IVoiceEnd end, DateTimeOffset arrivedAt)
{
    /// <summary>Speech takes 50.</summary>
    const double PacketsASecond = 60;

    const double Burst = 25;

    double allowance = Burst;
    DateTimeOffset countedAt = arrivedAt;

    public IVoiceEnd End => end;

    public VoicePass? Pass { get; set; }

    public ushort Actor { get; set; }

    /// <summary>False for one more than a line may send in its time.</summary>
    public bool TryCountPacket(DateTimeOffset now)
    {
        allowance = Math.Min(Burst, allowance + Math.Max(0, (now - countedAt).TotalSeconds) * PacketsASecond);
        countedAt = now;
        if (allowance < 1)
            return false;
        allowance--;
        return true;
    }
}
