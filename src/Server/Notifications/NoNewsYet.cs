namespace Brelta.Server;

// AWAITS inbox: the operator's news. Delete this file then.
sealed class NoNewsYet : Placeholder
{
    [Call("get_messages")]
    static string News() => """{"messages":{}}""";
}
