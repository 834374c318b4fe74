namespace Brelta.Engine;

/// <summary>Replaces whole files in one step: whatever stops the program meanwhile, the old one or the new one is there.</summary>
public static class SafeFile
{
    /// <param name="onlyForOwner">On Windows, the folder of an account is closed to the others anyway.</param>
    public static void Write(string file, Action<FileStream> write, bool onlyForOwner = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var beside = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (onlyForOwner && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(beside, options))
            write(stream);
        File.Move(beside, file, overwrite: true);
    }

    /// <summary>Null when there is no such file.</summary>
    /// <exception cref="FileHeldException">There is one, and it can't be opened now.</exception>
    public static byte[]? Read(string file)
    {
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new FileHeldException($"{Path.GetFileName(file)} can't be opened now: {error.Message}", error);
        }
    }
}
