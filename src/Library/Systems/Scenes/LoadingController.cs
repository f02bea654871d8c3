namespace XKCore;

using Kelvarn.Shell;

/// <summary>The loading screen: the game's curtain, with nothing to read on it but a name.</summary>
public sealed class LoadingController(string title = "") : Curtain(title);
