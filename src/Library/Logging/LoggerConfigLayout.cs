/*
 * Draws a form for editing a LogsConfig in immediate mode: Draw lays out the controls anew on each
 * call and acts on a pressed button within that same call. Only the typed tag names and the scroll
 * position are held here between calls; mode and conditions live in the config that was passed in.
 * DrawConditions and Add change the conditions and then save to the preferences.
 */
namespace XKCore;

using System.Numerics;
using Kelvarn.Engine;
using static Miravoll.Utility.Gamehost.ScopedGUILayout;

/// <summary>What the log lets through, drawn so that it can be changed.</summary>
public sealed class LoggerConfigLayout(LogsConfig config)
{
    public const string TITLE = "Logger Configuration";

    static readonly DraftStyle chosen = new() { TextColour = Colour.Hex("F2B33D") };
    static readonly DraftStyle wide = new() { StretchesAcross = true };

    /// <summary>
    /// Its length sets how many fields Draw shows, and so how many tags one new condition can have.
    /// </summary>
    readonly string[] tagFieldValues = ["", "", ""];
    Vector2 conditionsListScroll = new(0, 1);

    /// <summary>A mode counts at once, but is kept only together with the next change of the conditions.</summary>
    public void Draw()
    {
        var draft = Draft.Current;
        using (Horizontal())
        {
            draft.Label("Enable: ");
            foreach (var mode in Enum.GetValues<LogsEnable>())
            {
                if (draft.Button(mode.ToString(), mode == config.Enabled ? chosen : null))
                    config.Enabled = mode;
            }
        }
        draft.Label("Conditions:");
        using (ScrollView(ref conditionsListScroll, new DraftScrollbars(ShowDown: true), null, DraftOption.ExpandWidth, DraftOption.ExpandHeight))
        using (Vertical())
            DrawConditions(draft);
        draft.Label("To add a new condition enter tag names to the fields below.");
        using (Horizontal())
        {
            // Field hands back the edited text, which must be stored to be there on the next call.
            for (var i = 0; i < tagFieldValues.Length; i++)
                tagFieldValues[i] = draft.Field(tagFieldValues[i], null, DraftOption.ExpandWidth);
            if (draft.Button("Add"))
                Add();
        }
        using (Horizontal())
        {
            if (draft.Button("Reset to Defaults"))
                config.ResetToDefaults();
            draft.Label($"Reads {LogsConfig.FILE_NAME}.json again.", wide);
        }
        draft.Label("Changes are kept in the preferences.");
    }

    void DrawConditions(Draft draft)
    {
        foreach (var condition in config.Conditions)
        {
            using (Horizontal())
            {
                if (draft.Button("-"))
                {
                    // A condition is named by its tags, copied here into a new collection.
                    config.RemoveCondition([.. condition.RequiredTags]);
                    config.SaveToPreferences();
                }
                draft.Label(condition.ToString());
            }
        }
    }

    /// <summary>Without any tag it lets everything through.</summary>
    void Add()
    {
        // Empty fields are skipped: "Net", "" and "UI" give two tags.
        config.AddCondition(tagFieldValues.Where(name => name.Length > 0).Select(name => new LogTag(name)));
        config.SaveToPreferences();
        // This comes after adding because the query above reads the array only when it is
        // enumerated.
        Array.Fill(tagFieldValues, "");
    }
}
