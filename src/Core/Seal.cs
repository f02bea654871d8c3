namespace Kelvarn;

/// <summary>For files that others write and read, who trust them blindly: their sum beside them tells whether they are still the same.</summary>
public static class Seal
{
    /// <summary>From now on the file is good as it is.</summary>
    public static void Put(string file) => OwnerOnlyFile.Write(SumOf(file), BitConverter.GetBytes(Checksum.Of(File.ReadAllBytes(file))));

    /// <summary>Takes the file away unless it is as it was when it was sealed.</summary>
    public static void Check(string file)
    {
        if (File.Exists(file) && !(File.Exists(SumOf(file))
            && File.ReadAllBytes(SumOf(file)).AsSpan().SequenceEqual(BitConverter.GetBytes(Checksum.Of(File.ReadAllBytes(file))))))
            File.Delete(file);
    }

    static string SumOf(string file) => file + ".sum";
}
