namespace Kelv.Systems;

using System.Text;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// Lets heroes talk to the player, line by line. A tap shows the rest of what is being written, the next one leads on.
/// </summary>
public sealed class DialogSystem : SystemComponent<DialogSystem>, IUpdated
{
    const string OpenSound = "UI_Dialogue_Box_Open";
    const string CloseSound = "UI_Dialogue_Box_Close";
    const string PlayerName = "<PLAYER NAME>";

    /// <summary>The part of a line's characters who speaks it.</summary>
    const string Speaker = "Main";

    /// <summary>Seconds for a character, when the language doesn't say.</summary>
    const float DefaultScrollSpeed = 0.01f;
    const float Breath = 0.2f;

    readonly DialogBox box = new();
    Action? dialogFinished;
    ComponentRoutine? dialogRoutine;
    string writtenLine = "";
    bool userTapped;
    bool isApplicationPaused;

    public DialogSystem()
    {
        Children = [box];
        box.Tapped = OnClick;
    }

    public bool ActiveDialog { get; private set; }

    /// <param name="dialogFinishedAction">Called once, also when there is no such dialogue or it is broken off.</param>
    /// <param name="patience">Seconds after which each line gives way to the next without a tap.</param>
    public void RunDialog(string dialogKey, Action? dialogFinishedAction, float patience = float.PositiveInfinity)
    {
        if (DefinitionSystem.Instance.GetDialogDefinition(dialogKey) is { } dialog)
            Run(dialog.Dialogs, dialogFinishedAction, patience);
        else
            dialogFinishedAction?.Invoke();
    }

    public void Run(IReadOnlyList<Dialog> lines, Action? finished, float patience = float.PositiveInfinity)
    {
        StopAllDialogs();
        (ActiveDialog, dialogFinished, userTapped) = (true, finished, false);
        // Enter and Space lead on, and would else press the button that began it once more.
        Focus.Set(null);
        box.IsOpen = true;
        AudioSystem.Existing?.PlaySFX(OpenSound);
        dialogRoutine = StartRoutine(Talk(lines, patience));
    }

    /// <summary>Ends what is being said. Whoever waits for its end hears of it.</summary>
    public void StopAllDialogs()
    {
        dialogRoutine?.Stop();
        if (ActiveDialog)
            Complete();
    }

    public void OnClick()
    {
        if (!isApplicationPaused)
            userTapped = true;
    }

    public static string ReplacePlayerName(string text) => PlayerSystem.Instance.PlayerName is { Length: > 0 } name
        ? text.Replace(PlayerName, Markup.Plain(name), StringComparison.Ordinal)
        : text;

    public void Update()
    {
        if (!ActiveDialog)
            return;
        box.FollowText();
        if (PopupSystem.Existing?.CoversLessons == true)
            return;
        if (Keys.WasPressed(Key.Enter) || Keys.WasPressed(Key.Space) || Keys.BackWasPressed)
            OnClick();
    }

    protected override void Started() => LocalizationSystem.Existing?.OnLanguageChange.Subscribe(this, _ => ShowWrittenLine());

    protected override void ApplicationPaused() => isApplicationPaused = true;

    protected override void ApplicationResumed() => isApplicationPaused = false;

    IEnumerator<Wait> Talk(IReadOnlyList<Dialog> lines, float patience)
    {
        box.Text = "";
        foreach (var line in lines)
        {
            if (line.Characters.TryGetValue(Speaker, out var hero))
                Show(hero, line);
            foreach (var effect in line.Effects)
                ExecuteEffect(effect);
            var writing = Write(Localization.Get(line.LocalizationKey));
            while (writing.MoveNext())
                yield return writing.Current;
            writtenLine = line.LocalizationKey;
            ShowWrittenLine();
            box.ActivateArrow();
            for (var waited = 0f; !userTapped && waited < patience; waited += Stage.Current.Time.Delta)
                yield return Wait.Frame;
            box.DeactivateArrow();
            (writtenLine, userTapped) = ("", false);
        }
        Complete();
    }

    /// <summary>The player may choose his language while somebody speaks.</summary>
    void ShowWrittenLine()
    {
        if (writtenLine.Length > 0)
            box.Text = ReplacePlayerName(Localization.Get(writtenLine));
    }

    void Show(string hero, Dialog line)
    {
        Character[] places = [box.Left, box.Center, box.Right];
        var place = Array.IndexOf(["left", "center", "right"], line.Position);
        if (place < 0)
            return;
        places[place].Show(hero);
        if (place == 0)
            box.ShowLeftName(line.HeroName);
        else if (place == 2)
            box.ShowRightName(line.HeroName);
        foreach (var other in places.Where(other => other != places[place]))
            other.HighLight(false);
    }

    IEnumerator<Wait> Write(string text)
    {
        var shown = new StringBuilder();
        var delay = SettingsSystem.Existing?.GetSelectedLanguage()?.ScrollSpeed ?? DefaultScrollSpeed;
        box.Text = "";
        yield return Wait.For(Breath);
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = ReplacePlayerName(lines[i]);
            var due = 0f;
            for (var next = 0; next < line.Length;)
            {
                var length = LengthOfPiece(line, next);
                shown.Append(line, next, length);
                next += length;
                if (line[next - 1] == ' ' || length > 1)
                    continue;
                // More than one character may be due in a frame, so that its length doesn't matter.
                for (due += delay; due > 0 && !userTapped; due -= Stage.Current.Time.Delta)
                {
                    box.Text = shown.ToString();
                    yield return Wait.Frame;
                }
            }
            userTapped = false;
            if (i < lines.Length - 1)
                shown.Append('\n');
            box.Text = shown.ToString();
            if (i < lines.Length - 1)
                yield return Wait.Frame;
        }
        yield return Wait.For(Breath);
    }

    /// <summary>Nobody sees half a tag.</summary>
    static int LengthOfPiece(string text, int start) =>
        text[start] == '<' && text.IndexOf('>', start) is var end and > 0 ? end + 1 - start : 1;

    static void ExecuteEffect(DialogEffect effect)
    {
        if (effect.Type == EffectType.SFX)
            PlaySfx(effect.EffectKey, effect.Playmode);
    }

    static void PlaySfx(string key, Playmode mode)
    {
        if (key.Length == 0)
            return;
        if (mode == Playmode.Stop)
        {
            AudioSystem.Instance.StopSFX(key);
            return;
        }
        SFXAsset.GetSFXAudioData(key, data =>
        {
            if (data is null)
                return;
            AudioSystem.Instance.LoadSFX(key, data);
            AudioSystem.Instance.PlaySFX(key, true);
        });
    }

    void Complete()
    {
        box.Center.Hide();
        box.Right.Hide();
        box.Left.Hide();
        box.DeactivateArrow();
        box.IsOpen = ActiveDialog = false;
        writtenLine = "";
        var finished = dialogFinished;
        dialogFinished = null;
        // It may begin the next dialogue.
        finished?.Invoke();
        AudioSystem.Existing?.PlaySFX(CloseSound);
    }
}
