/*
 * Answers questions about type ancestry, all through one assignability test that does not count a
 * type as its own base.
 */
namespace Miravoll.Utility;

public static class TypeUtility
{
    /// <summary>Whether it can stand for another type, by descent or as an interface.</summary>
    public static bool HasBaseClass(Type type, Type baseType) => type != baseType && baseType.IsAssignableFrom(type);

    public static bool HasBaseClass<T>(Type type) => HasBaseClass(type, typeof(T));

    public static bool ImplementsInterface<T>(Type type) => HasBaseClass(type, typeof(T));

    public static bool ImplementsInterface<TType, TInterface>() => HasBaseClass(typeof(TType), typeof(TInterface));

    /// <summary>
    /// Covers the assemblies loaded at the time of the call, but reads their types only during
    /// enumeration, so a type that can't be loaded throws there. T itself is left out.
    /// </summary>
    public static IEnumerable<Type> GetAllTypes<T>() =>
        AppDomain.CurrentDomain.GetAssemblies().SelectMany(module => module.GetTypes()).Where(HasBaseClass<T>);
}
