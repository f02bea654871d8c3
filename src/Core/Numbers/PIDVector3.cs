namespace Miravoll.Utility;

using System.Numerics;

/// <summary>
/// Steers a value to where it should be: by the error, by what has added up of it, and by how fast it changes,
/// each with its own gain.
/// </summary>
public class PIDVector3(float p, float i, float d)
{
    Vector3 integral;
    Vector3 lastError;

    public float P { get; set; } = p;

    public float I { get; set; } = i;

    public float D { get; set; } = d;

    public void Reset() => integral = lastError = Vector3.Zero;

    public Vector3 Update(Vector3 setpoint, Vector3 actual, float timeFrame)
    {
        var error = setpoint - actual;
        integral += error * timeFrame;
        var derivative = (error - lastError) / timeFrame;
        lastError = error;
        return error * P + integral * I + derivative * D;
    }
}
