namespace Brelta.Engine;

public static class Randoms
{
    /// <summary>Any number between the two, each as likely as the others.</summary>
    public static float Between(this Random random, float min, float max) => min + random.NextSingle() * (max - min);
}
