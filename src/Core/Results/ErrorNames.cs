namespace Quorvel;

using Kelvarn;

public static class ErrorNames
{
    /// <summary>The code as logs and messages show it: its name, or its number when it has none.</summary>
    public static string Name(this Error error) => NumberNames<Error>.Of(error);
}
