namespace Kelvarn.Wire;

/// <summary>The kinds of value that a message announces before each field and each list.</summary>
public static class WireType
{
    public const int End = 0;

    // A field's yes or no is said by its kind alone; in a list either stands for both and a byte follows.
    public const int True = 1;
    public const int False = 2;

    public const int Byte = 3;
    public const int Short = 4;
    public const int Int = 5;
    public const int Long = 6;
    public const int Double = 7;
    public const int Bytes = 8;
    public const int List = 9;
    public const int Set = 10;
    public const int Map = 11;
    public const int Record = 12;
    public const int Uuid = 13;
}
