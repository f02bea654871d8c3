namespace Miravoll.Utility;

using System.Security.Cryptography;
using System.Text;

public static class HashUtility
{
    /// <summary>The MD5 digest in capitals. It tells texts apart and protects nothing.</summary>
    public static string GetMD5Hash(string str) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(str)));
}
