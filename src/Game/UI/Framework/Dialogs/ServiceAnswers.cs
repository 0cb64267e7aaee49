using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.UI;

/// <summary>How the cash shop and the mail screens report the server's answers in the message dialog.</summary>
internal static class ServiceAnswers
{
    /// <summary>Shows why a request failed; false, and nothing shown, when it succeeded.</summary>
    /// <param name="describe">The text for an error code; none leaves the description empty.</param>
    public static bool ReportFailure<TError>(
        AckResponseCode code, [NotNullWhen(false)] ServiceResponse<TError>? response, Func<TError, UITextKeys?> describe)
        where TError : struct, Enum
    {
        if (code is not (AckResponseCode.Timeout or AckResponseCode.Error) && response != null)
            return false;
        var description = code == AckResponseCode.Timeout
            ? UITextKeys.UI_ERROR_CONNECTION_TIMEOUT
            : describe(response?.error ?? default);
        Report(UITextKeys.UI_LABEL_ERROR, description);
        return true;
    }

    public static void ReportSuccess(UITextKeys description) => Report(UITextKeys.UI_LABEL_SUCCESS, description);

    private static void Report(UITextKeys title, UITextKeys? description) => UISceneGlobal.Singleton?.ShowMessageDialog(
        LanguageManager.GetText(title), description is { } key ? LanguageManager.GetText(key) : "");
}
