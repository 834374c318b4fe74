/*
 * Pairs a success flag with an ad, which may be null.
 */
namespace Brelta.Client;

public sealed class AdsResponse
{
    public bool success;
    public AdsStorage? data;
}
