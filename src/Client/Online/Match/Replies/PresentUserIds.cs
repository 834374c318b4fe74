/*
 * Holds a list of user ids that starts out empty.
 */
namespace Brelta.Client;

[Spare]
public sealed class PresentUserIds
{
    public List<string>? user_ids = [];
}
