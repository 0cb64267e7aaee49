using System.Diagnostics.CodeAnalysis;

namespace Vantrel.MMO;

/// <summary>How the account screens report the central server's answers.</summary>
internal static class CentralAnswers
{
    /// <summary>
    /// Shows why a request failed; false when it succeeded. Shows nothing after a disconnect, which was deliberate or has
    /// its own dialog.
    /// </summary>
    public static bool ReportFailure<TError>(
        AckResponseCode code, [NotNullWhen(false)] MMOResponse<TError>? response, Func<TError, UITextKeys?> describe)
        where TError : struct, Enum =>
        !MMOClientInstance.Singleton!.IsConnectedToCentralServer() || ServiceAnswers.ReportFailure(code, response, describe);

    /// <summary>Shows which of the two is missing.</summary>
    public static bool ReportEmpty(string username, string password)
    {
        if (username.Length == 0)
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_USERNAME_IS_EMPTY);
        else if (password.Length == 0)
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_PASSWORD_IS_EMPTY);
        return username.Length == 0 || password.Length == 0;
    }
}
