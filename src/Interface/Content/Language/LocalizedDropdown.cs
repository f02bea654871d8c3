namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>A choice of texts. They are shown by parts that know how each language reads.</summary>
public class LocalizedDropdown : DropDown
{
    public void AddOptions(IEnumerable<string> added) => Options = [.. Options, .. added];

    public void ClearOptions() => Options = [];
}
