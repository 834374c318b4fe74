/*
 * An avatar's look is a stored picture, found by its name.
 */
namespace Brelta.Client;

public sealed record AvatarConfig(int ID) : CosmeticConfig(ID)
{
    public override string name => $"Avatar{ID}";
}
