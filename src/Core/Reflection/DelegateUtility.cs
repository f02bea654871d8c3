/*
 * Builds typed delegates by reflection, so that a static member of any visibility is looked up
 * once by name and then called like an ordinary delegate. The overloads with an owner type
 * parameter only pass its type on to those that take a Type.
 */
namespace Miravoll.Utility;

using System.Diagnostics.CodeAnalysis;
using System.Reflection;

public static class DelegateUtility
{
    /// <summary>
    /// Private members are found as well, but not statics inherited from a base type, as
    /// FlattenHierarchy is not among the flags.
    /// </summary>
    const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The same targets and functions, in the same order, as a callback of another type.</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static Delegate? Cast(Delegate? source, Type type) => source is null
        ? null
        : Delegate.Combine(Array.ConvertAll(
            source.GetInvocationList(), each => Delegate.CreateDelegate(type, each.Target, each.Method)));

    [return: NotNullIfNotNull(nameof(source))]
    public static T? Cast<T>(Delegate? source) where T : Delegate => (T?)Cast(source, typeof(T));

    /// <summary>
    /// The name must exist and have no overloads: GetMethod returns null for a missing one and
    /// throws for an ambiguous one. The signature must fit T.
    /// </summary>
    public static T GetStaticMethod<T>(Type type, string methodName) where T : Delegate =>
        type.GetMethod(methodName, AnyStatic)!.CreateDelegate<T>();

    public static T GetStaticMethod<TOwner, T>(string methodName) where T : Delegate =>
        GetStaticMethod<T>(typeof(TOwner), methodName);

    public static Func<T> GetStaticPropertyGetter<T>(Type type, string propertyName) =>
        type.GetProperty(propertyName, AnyStatic)!.GetMethod!.CreateDelegate<Func<T>>();

    public static Func<T> GetStaticPropertyGetter<TOwner, T>(string propertyName) =>
        GetStaticPropertyGetter<T>(typeof(TOwner), propertyName);

    /// <summary>
    /// The property needs a set accessor, which may be private; SetMethod is null for a read-only
    /// property.
    /// </summary>
    public static Action<T> GetStaticPropertySetter<T>(Type type, string propertyName) =>
        type.GetProperty(propertyName, AnyStatic)!.SetMethod!.CreateDelegate<Action<T>>();

    public static Action<T> GetStaticPropertySetter<TOwner, T>(string propertyName) =>
        GetStaticPropertySetter<T>(typeof(TOwner), propertyName);
}
