namespace Brelta.Client;

/// <summary>A number that can come under two keys, of which one may be there without saying anything.</summary>
public static class AuthoritativeWireInt
{
    public static int Resolve(int primary, int alternate, int unset) => primary <= unset && alternate > unset ? alternate : primary;

    public static int Read(IReadOnlyDictionary<string, string> state, string key, string alternateKey, int unset = -1) =>
        Resolve(state.Int(key) ?? unset, state.Int(alternateKey) ?? unset, unset);
}
