namespace Brelta.Engine;

/// <summary>Replaces whole files in one step: whatever stops the program meanwhile, the old one or the new one is there.</summary>
public static class SafeFile
{
    public static void Write(string file, Action<FileStream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var beside = file + ".new";
        using (var stream = File.Create(beside))
            write(stream);
        File.Move(beside, file, overwrite: true);
    }
}
