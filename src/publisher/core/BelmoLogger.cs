/*
 * Turns a module, a message and optional details into one line for the stage's log. The methods
 * named after a severity, and LogException, all end in Log, which drops what lies below LogLevel
 * and then picks one of three outlets. The settings are static and so shared by all callers;
 * Initialize sets them anew from the kind of build.
 */
using System.Collections;

namespace BelmoraNet.Utils;

/// <summary>
/// The order is part of the logic: Log compares these values for the threshold and for the outlet,
/// so a new severity has to stand at its rank.
/// </summary>
public enum Severity { Trace, Debug, Info, Notice, Warning, Error, Fatal }

/// <summary>The services' door to the log. Callers keep secrets, tokens and what is personal out of the details.</summary>
public static class BelmoLogger
{
    /// <summary>Stands in the place of a personal value.</summary>
    public const string Masked = "***";

    public static Severity LogLevel { get; set; } = Severity.Info;
    public static bool IsDebugBuild { get; set; }
    /// <summary>Errors are written as warnings.</summary>
    public static bool EnableTestMode { get; set; }

    public static void Trace(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Trace, module, message, extraInfo);
    public static void Debug(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Debug, module, message, extraInfo);
    public static void Info(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Info, module, message, extraInfo);
    public static void Notice(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Notice, module, message, extraInfo);
    public static void Warning(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Warning, module, message, extraInfo);
    public static void Error(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Error, module, message, extraInfo);
    public static void Fatal(string module, string message, IDictionary? extraInfo = null) => Log(Severity.Fatal, module, message, extraInfo);

    /// <summary>
    /// Goes one level deep: an inner exception of the inner one isn't written.
    /// </summary>
    public static void LogException(Exception ex, string moduleName, Severity severity) => Log(severity, moduleName, "Inner Exception", new Table
    {
        ["type"] = ex.GetType().Name,
        ["message"] = ex.Message,
        ["inner_type"] = ex.InnerException?.GetType().Name,
        ["inner_message"] = ex.InnerException?.Message,
        ["stack"] = ex.StackTrace,
    });

    public static void Log(Severity severity, string module, string message, IDictionary? extraInfo = null)
    {
        if (severity < LogLevel)
            return;
        // Built after the threshold, so a dropped entry costs no serialising here. Null or empty
        // details add nothing to the line.
        var line = $"[{DateTime.UtcNow:o}][{severity}][{module}] {message}" + (extraInfo is { Count: > 0 } ? " " + Wire.Write(extraInfo) : "");
        // Trace to Info go out as information, Notice and Warning as warnings, Error and Fatal as
        // errors unless test mode lowers them.
        if (severity <= Severity.Info)
            Vineyard.Scene.Log.Info(line);
        else if (severity <= Severity.Warning || EnableTestMode)
            Vineyard.Scene.Log.Warning(line);
        else
            Vineyard.Scene.Log.Error(line);
    }

    internal static void Initialize(bool isDebugBuild)
    {
        (IsDebugBuild, EnableTestMode, LogLevel) = (isDebugBuild, false, isDebugBuild ? Severity.Debug : Severity.Info);
        // Seen only in a debug build: otherwise the level just set is Info, which drops this line.
        Debug(nameof(BelmoLogger), "BelmoLogger initialized", new Table { [nameof(IsDebugBuild)] = isDebugBuild });
    }
}
