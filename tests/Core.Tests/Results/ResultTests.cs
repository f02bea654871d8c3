/*
 * Checks the two forms of Result, with and without a value, and the Scope that runs an action when
 * disposed. For a Result, the type of the argument to Create decides whether it is a success or an
 * error.
 */
namespace Kelvarn.Tests;

using Miravoll.Utility;
using Quorvel;

public class ResultTests
{
    [Fact]
    public void A_result_is_either_fine_or_an_error_and_says_which()
    {
        var done = Result<Error>.Create();
        var refused = Result<Error>.Create(Error.REJECTED);
        var five = Result<double, Error>.Create(5.5);
        var nothing = Result<double, Error>.Create(Error.NOT_FOUND);

        Assert.Equal((true, Error.NONE, "Ok"), (done.IsOk, done.Error, done.ToString()));
        Assert.Equal((false, Error.REJECTED, "Error=REJECTED"), (refused.IsOk, refused.Error, refused.ToString()));
        Assert.Equal((true, 5.5, "Value=5.5"), (five.IsOk, five.Value, five.ToString()));
        // Reading Value from an error does not throw but gives the default, here 0.
        Assert.Equal((true, 0, "Error=NOT_FOUND"), (nothing.IsError, nothing.Value, nothing.ToString()));
    }

    [Fact]
    public void A_scope_ends_once_or_not_at_all()
    {
        var ended = 0;
        var scope = Scope.Create(() => ended++);
        scope.Dispose();
        scope.Dispose();
        Assert.Equal(1, ended);

        var cancelled = Scope.Create(() => ended++);
        cancelled.Cancel();
        cancelled.Dispose();
        // A scope around null has nothing to end, and disposing of it must not throw.
        Scope.Create((IDisposable?)null).Dispose();
        Assert.Equal(1, ended);
    }
}
