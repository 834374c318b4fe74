/*
 * A logo's look is a stored picture, found by its name.
 */
namespace Brelta.Client;

public sealed record LogoConfig(int ID) : CosmeticConfig(ID)
{
    public override string name => $"Logo_{ID}";
}
