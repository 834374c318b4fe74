namespace Brelta.Server;

/// <summary>What a content file says in Persian and in English. With a table of languages, one that is missing would show only when somebody needs it.</summary>
public sealed record InBothLanguages<T>(T fa, T en) where T : notnull
{
    public T For(Account account) => For(account.IsForeign);

    public T For(bool foreign) => foreign ? en : fa;
}
