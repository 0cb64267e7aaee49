namespace Vantrel.MMO;

/// <summary>A response of the multi-server mode: its fields are sent whatever the error.</summary>
public abstract class MMOResponse<TError> : ServiceResponse<TError> where TError : struct, Enum
{
    protected override bool HasData => true;
}
