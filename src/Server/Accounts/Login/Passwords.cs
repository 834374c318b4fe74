using System.Security.Cryptography;

namespace Brelta.Server;

/// <summary>Only a salted hash of a password is ever kept.</summary>
public sealed class Passwords : Feature
{
    /// <summary>The hash of a long password that was drawn by lot. Nobody can guess it, so it needs no slow hash.</summary>
    public string HashDrawn(string password) => Write(password, NewSalt(), rounds: 1);

    /// <summary>The hash of a password that somebody has chosen.</summary>
    public Aside Hash(string password, Func<string, object?> then)
    {
        var salt = NewSalt();
        var rounds = Server.Settings.PasswordRounds;
        var hash = "";
        return new Aside(() => hash = Write(password, salt, rounds), () => then(hash));
    }

    /// <summary>Finds the hash that is the password's, or null.</summary>
    public static object? Find(IReadOnlyList<string> hashes, string password, Func<string?, object?> then)
    {
        string? found = null;
        void Search() => found = hashes.FirstOrDefault(hash => Opens(hash, password));
        // Drawn ones don't wait behind other people's tries.
        if (hashes.Any(hash => RoundsOf(hash) > 1))
            return new Aside(Search, () => then(found));
        Search();
        return then(found);
    }

    byte[] NewSalt()
    {
        var salt = new byte[16];
        Random.NextBytes(salt);
        return salt;
    }

    static string Write(string password, byte[] salt, int rounds) => $"{rounds}.{Convert.ToHexString(salt)}.{Convert.ToHexString(Derive(password, salt, rounds))}";

    static int RoundsOf(string hash) => int.Parse(hash.Split('.')[0]);

    static bool Opens(string hash, string password) =>
        CryptographicOperations.FixedTimeEquals(Convert.FromHexString(hash.Split('.')[2]), Derive(password, Convert.FromHexString(hash.Split('.')[1]), RoundsOf(hash)));

    static byte[] Derive(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, 32);
}
