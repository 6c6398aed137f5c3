using System.Diagnostics.CodeAnalysis;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.App.Utilities;

public static partial class Utility
{
    /// <summary>Checks a server's reply, and tells the player of a failure if asked to.</summary>
    public static class ServerResponse
    {
        public static string? GetErrorCodeInfo(int errorCode, string? errorMsg) => errorMsg;

        public static bool ValidateErrorCode(
            GameEntry gameEntry, int errorCode, string? errorMsg, bool showToast = false)
        {
            if (errorCode != 0 && showToast)
                Toast.ShowError(gameEntry, GetErrorCodeInfo(errorCode, errorMsg) ?? "");
            return errorCode == 0;
        }

        public static bool ValidateResponse(
            GameEntry gameEntry, [NotNullWhen(true)] object? response, bool showToast = false)
        {
            if (response is null && showToast)
                Toast.ShowError(gameEntry, "请求服务器失败，请重试");
            return response is not null;
        }
    }
}
