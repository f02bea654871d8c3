namespace Kelvarn.UI;

public static class Host
{
    public static IHost? Current => Game.Current.Find<IHost>() ?? Make();

    static IHost? Make()
    {
        if (Type.GetType("Kelvarn.Systems.GameHost, Kelvarn.Game") is not { } type)
            return null;
        var host = (IHost)Activator.CreateInstance(type)!;
        Game.Current.Set(host);
        return host;
    }
}
