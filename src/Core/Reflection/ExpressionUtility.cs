/*
 * Reads a member's name from an expression tree without running it: () => item.Count gives
 * "Count".
 */
namespace Miravoll.Utility;

using System.Linq.Expressions;

public static class ExpressionUtility
{
    public static string GetPropertyName<T>(Expression<Func<T>> expr) => NameOf(expr);

    public static string GetPropertyName<TOwner, T>(Expression<Func<TOwner, T>> expr) => NameOf(expr);

    /// <summary>
    /// The body must be the bare member access; a conversion around it, as when an int property is
    /// returned as object, throws.
    /// </summary>
    static string NameOf(LambdaExpression expr) => expr.Body is MemberExpression access
        ? access.Member.Name
        : throw new InvalidOperationException(StringUtility.FormatInvariant("ExpressionUtility.GetProperty failed on {0}", expr));
}
