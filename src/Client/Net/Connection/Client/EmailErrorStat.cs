namespace Brelta.Client;

/// <summary>What came of tying an e-mail address or a phone number to the account.</summary>
public enum EmailErrorStat
{
    Successful = 0,
    NotSuccessful = 1,
    EmailRegisterdForAnotherAccount = 2,

    /// <summary>The account has another one of this kind.</summary>
    AlreadyRegistedrd = 3,

    CurrentAccountEmail = 4,
}
