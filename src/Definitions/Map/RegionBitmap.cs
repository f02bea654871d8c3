namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>
/// Regions of a map as they travel: sections of 16 by 16, eight in a row, a bit for each region, the highest first. A section of the
/// single byte 255 holds all of its regions; one of any other single byte says nothing.
/// </summary>
public static class RegionBitmap
{
    const int FOW_SECTION_SIZE = 16;
    const int FOW_COLUMNS = 8;
    const int SectionBytes = FOW_SECTION_SIZE * FOW_SECTION_SIZE / 8;

    public static IEnumerable<Coord> Read(IReadOnlyList<byte[]> sections)
    {
        for (var section = 0; section < sections.Count; section++)
        {
            var (left, low) = (section % FOW_COLUMNS * FOW_SECTION_SIZE, section / FOW_COLUMNS * FOW_SECTION_SIZE);
            var isWhole = sections[section] is [0xFF];
            var bytes = sections[section] is [_] ? [] : sections[section];
            for (var bit = 0; bit < (isWhole ? SectionBytes : bytes.Length) * 8; bit++)
            {
                if (isWhole || (bytes[bit / 8] & 0x80 >> bit % 8) != 0)
                    yield return new Coord(left + bit % FOW_SECTION_SIZE, low + bit / FOW_SECTION_SIZE);
            }
        }
    }

    public static IReadOnlyList<byte[]> Write(IEnumerable<Coord> regions)
    {
        var sections = new List<byte[]>();
        foreach (var (x, y) in regions.Select(region => (region.X, region.Y)))
        {
            var section = y / FOW_SECTION_SIZE * FOW_COLUMNS + x / FOW_SECTION_SIZE;
            while (sections.Count <= section)
                sections.Add(new byte[SectionBytes]);
            var bit = y % FOW_SECTION_SIZE * FOW_SECTION_SIZE + x % FOW_SECTION_SIZE;
            sections[section][bit / 8] |= (byte)(0x80 >> bit % 8);
        }
        return sections;
    }
}
