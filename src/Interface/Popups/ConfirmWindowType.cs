namespace Kelvarn.Systems;

public enum ConfirmWindowType
{
    RadioSilence,
    DismissPlatoon,
    Default,
}
