namespace Brelta.Server;

// AWAITS home: the house ad. Delete this file then.
sealed class NoAdYet : Placeholder
{
    [Call("get_adplay")]
    static string Ad() => """{"success":true,"data":null}""";
}
