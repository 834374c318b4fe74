using System.Security.Cryptography;

namespace Brelta.Server;

/// <summary>Only a salted hash of a password is ever kept.</summary>
public sealed class Passwords : Feature
{
    public string Hash(string password)
    {
        var salt = new byte[16];
        Random.NextBytes(salt);
        var rounds = Server.Settings.PasswordRounds;
        return $"{rounds}.{Convert.ToHexString(salt)}.{Convert.ToHexString(Derive(password, salt, rounds))}";
    }

    public static bool Opens(Credentials credentials, string password) => credentials.PasswordHashes.Select(hash => hash.Split('.')).Any(hash =>
        CryptographicOperations.FixedTimeEquals(Convert.FromHexString(hash[2]), Derive(password, Convert.FromHexString(hash[1]), int.Parse(hash[0]))));

    static byte[] Derive(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, 32);
}
