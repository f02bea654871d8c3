namespace Miravoll.Utility;

/// <summary>Success, or an error that says why not.</summary>
public readonly record struct Result<E>
{
    Result(E error) => (IsError, Error) = (true, error);

    public bool IsError { get; }

    public bool IsOk => !IsError;

    /// <summary>The default error after a success.</summary>
    public E? Error { get; }

    public static Result<E> Create() => default;

    public static Result<E> Create(E error) => new(error);

    public override string ToString() => IsError ? StringUtility.FormatInvariant("Error={0}", Error) : "Ok";
}

/// <summary>A value, or an error that says why there is none.</summary>
public readonly record struct Result<T, E>
{
    Result(bool isError, T? value, E? error) => (IsError, Value, Error) = (isError, value, error);

    public bool IsError { get; }

    public bool IsOk => !IsError;

    /// <summary>The default value after an error.</summary>
    public T? Value { get; }

    /// <summary>The default error after a success.</summary>
    public E? Error { get; }

    public static Result<T, E> Create(T value) => new(false, value, default);

    public static Result<T, E> Create(E error) => new(true, default, error);

    public override string ToString() =>
        IsError ? StringUtility.FormatInvariant("Error={0}", Error) : StringUtility.FormatInvariant("Value={0}", Value);
}
