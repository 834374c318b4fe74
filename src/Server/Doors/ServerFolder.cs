using System.Security.Cryptography;

namespace Brelta.Server;

/// <summary>The stand-in's files, held by the one process that may write them.</summary>
sealed class ServerFolder : IDisposable
{
    const int KeySize = 32;

    readonly string path;
    readonly FileStream held;

    ServerFolder(string path, FileStream held) => (this.path, this.held) = (path, held);

    public string DatabaseFile => Path.Combine(path, "server.db");

    public string ContentFolder => Path.Combine(path, "content");

    /// <summary>Null while another server holds it.</summary>
    public static ServerFolder? TryHold(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        return HeldFile.TryHold(Path.Combine(path, "lock")) is { } held ? new ServerFolder(path, held) : null;
    }

    /// <summary>Made at the first start. Losing it costs no more than a new login.</summary>
    public byte[] SigningKey()
    {
        var file = Path.Combine(path, "tokens.key");
        if (File.Exists(file) && File.ReadAllBytes(file) is { Length: KeySize } known)
            return known;
        File.Delete(file);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var key = RandomNumberGenerator.GetBytes(KeySize);
        using var stream = new FileStream(file, options);
        stream.Write(key);
        return key;
    }

    /// <summary>Tells other processes where the holder listens, and by what mark they will know it there.</summary>
    public void Announce(Uri address, string mark)
    {
        File.WriteAllLines(AddressFile(path) + ".new", [address.AbsoluteUri, mark]);
        File.Move(AddressFile(path) + ".new", AddressFile(path), overwrite: true);
    }

    /// <summary>Where the holder has said that it listens. That may be left over from a server that is gone.</summary>
    public static (Uri Address, string Mark)? ReadAnnouncement(string path) =>
        File.Exists(AddressFile(path)) && File.ReadAllLines(AddressFile(path)) is [var text, var mark] && Uri.TryCreate(text, UriKind.Absolute, out var address)
            ? (address, mark)
            : null;

    static string AddressFile(string path) => Path.Combine(path, "address");

    public void Dispose() => held.Dispose();
}
