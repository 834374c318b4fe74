namespace Brelta.Server;

/// <summary>Codes by which a player proves that a phone is theirs. Each is for one number, one purpose and one caller.</summary>
sealed class OneTimeCodes : Feature
{
    const int Digits = 6, ValidSeconds = 300, ResendSeconds = 120, MaxWrongTries = 5, MaxPhonesAtOnce = 5;

    sealed record Sent(string Code, DateTimeOffset Time, int WrongTries);

    /// <summary>The codes that were sent. They live for minutes and are as good as passwords, so they never reach the disk.</summary>
    readonly Dictionary<(string UserId, string Phone, string Purpose), Sent> sent = [];

    /// <summary>Gives the reply, which never holds the code.</summary>
    public object Send(string userId, string phone, string purpose)
    {
        var latest = sent.Where(entry => SteadyNow < entry.Value.Time.AddSeconds(ResendSeconds)).Select(entry => entry.Key).ToArray();
        // Whoever asks: else each new guest would get five more guesses, and the phone's owner another message. Nor may one
        // who names number after number fill the window or the terminal that shows the codes.
        if (latest.Any(key => key.Phone == phone && key.Purpose == purpose) || latest.Count(key => key.UserId == userId) >= MaxPhonesAtOnce)
            throw new Refusal("OTP_COOLDOWN");
        var outlet = Server.Settings.SendText ?? throw new Refusal("OTP_DELIVERY_FAILED");
        foreach (var (key, _) in sent.Where(entry => SteadyNow >= entry.Value.Time.AddSeconds(2 * ValidSeconds)).ToArray())
            sent.Remove(key);
        var code = new string(Random.GetItems("0123456789".AsSpan(), Digits));
        outlet(new TextMessage(phone, code));
        sent[(userId, phone, purpose)] = new Sent(code, SteadyNow, WrongTries: 0);
        return new { success = true, expires_in = ValidSeconds, resend_in = ResendSeconds };
    }

    /// <summary>Uses the code up, or refuses the request.</summary>
    public void Redeem(string userId, string phone, string purpose, string? code)
    {
        var key = (userId, phone, purpose);
        if (string.IsNullOrWhiteSpace(code))
            throw new Refusal("OTP_REQUIRED");
        if (code.Length != Digits || !code.All(char.IsAsciiDigit))
            throw new Refusal("INVALID_OTP");
        var expected = sent.GetValueOrDefault(key) ?? throw new Refusal("OTP_NOT_FOUND");
        if (SteadyNow >= expected.Time.AddSeconds(ValidSeconds))
            throw new Refusal("OTP_EXPIRED");
        if (expected.WrongTries >= MaxWrongTries)
            throw new Refusal("OTP_LOCKED");
        if (code != expected.Code)
        {
            sent[key] = expected with { WrongTries = expected.WrongTries + 1 };
            throw new Refusal("OTP_MISMATCH");
        }
        sent.Remove(key);
    }
}
