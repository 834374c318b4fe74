namespace Brelta.Client;

public sealed class PresentUserIds
{
    public List<string>? user_ids = [];
}
