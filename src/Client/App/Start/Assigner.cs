namespace Brelta.Client;

public sealed partial class Assigner : Node
{
    public const string UserChoseOfflinePrefsKey = "brelta_user_chose_offline_v1";
}
