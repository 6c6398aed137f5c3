using Hexbond.Engine.Assets;
using Hexbond.Simulation;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.App.Localization;

/// <summary>The player's language, and the game's texts in it.</summary>
public sealed class LanguageComponent : KeystoneComponent
{
    public const string USER_SELECTED_LANGUAGE = "USER_SELECTED_LANGUAGE";

    private const string ConfigName = "LanguageConfig";

    private static readonly (string Name, Func<DRLocal, string> Read)[] Columns =
    [
        ("m_Id", row => $"{row.Id}"),
        (nameof(DRLocal.Key), row => row.Key),
        (nameof(DRLocal.Simplified_Chinese), row => row.Simplified_Chinese),
        (nameof(DRLocal.English), row => row.English),
        (nameof(DRLocal.Traditional_Chinese), row => row.Traditional_Chinese),
    ];

    private string _currentLanguage = "";

    /// <summary>Null until it is loaded, which the splash does before any text is shown.</summary>
    public LanguageConfig? Config { get; set; }

    /// <summary>The code of the language. One that the configuration doesn't list can't be set.</summary>
    public string language
    {
        get
        {
            if (_currentLanguage != "")
                return _currentLanguage;
            var wanted = Host.Preferences.GetText(USER_SELECTED_LANGUAGE);
            var entry = Loaded.Get(wanted == "" ? systemLanguage : wanted) ?? Loaded.Get(Loaded.defaultLanguage);
            return _currentLanguage = entry?.language ?? Language.English;
        }
        set
        {
            if (value == _currentLanguage || Loaded.Get(value) is null)
                return;
            _currentLanguage = value;
            Host.Preferences.Set(USER_SELECTED_LANGUAGE, value);
            Host.Preferences.Save();
        }
    }

    /// <summary>The default language if its code is a known one, else empty. The machine is not asked.</summary>
    public string systemLanguage => Language.KnownCodes.Contains(Loaded.defaultLanguage) ? Loaded.defaultLanguage : "";

    public string Name => Loaded.Get(language)?.name ?? "";
    public string Type => Loaded.Get(language)?.type ?? "";

    private LanguageConfig Loaded => Config ?? throw new KeystoneException("The language configuration is not loaded.");

    public override void Init() =>
        Host.UI.Sprites.Localize = (key, code) =>
            Find(row => row.Key == key) is { } row && Loaded.Get(code) is { } entry ? TextOf(row, entry.type) : null;

    /// <summary>Reads "LanguageConfig", and takes on the language that the client was started with, if any.</summary>
    public void LoadConfig()
    {
        var isFirst = Config is null;
        Config = GameEntry.Resource.LoadConfig<LanguageConfig>(ConfigName);
        if (Config.Get(Config.defaultLanguage) is null && Config.Get(Language.English) is null)
        {
            throw new AssetException(
                AssetUtility.GetConfigAsset(ConfigName, LoadType.Text), "it lists no language to fall back on.");
        }

        if (!isFirst || GameEntry.Options.Language is not { } wanted)
            return;
        language = wanted;
        if (language != wanted)
        {
            var known = string.Join(", ", Config.languages.Select(entry => entry.language));
            Host.Log.Warning($"The game doesn't speak '{wanted}', only {known}.");
        }
    }

    /// <summary>The text of a row; empty when there is no such row.</summary>
    public string LOC_CONTENT(int id) =>
        GameEntry.DataTable.GetDataTable<DRLocal>()?.GetDataRow(id) is { } row ? GetValue(row) : "";

    /// <summary>The text of the first row with this key; empty when there is none.</summary>
    public string LOC_TEXT(string key) => Find(row => row.Key == key) is { } row ? GetValue(row) : "";

    /// <summary>
    /// Says a text that stands in the code in the player's language, if a row has it as its key or in any language.
    /// </summary>
    public string Translate(string text) =>
        Config is not null && Find(row => Says(row, text)) is { } row ? GetValue(row) : text;

    public string GetValue(DRLocal data) => TextOf(data, Type);

    private static bool Says(DRLocal row, string text) =>
        row.Key == text || row.English == text || row.Simplified_Chinese == text || row.Traditional_Chinese == text;

    private static string TextOf(DRLocal row, string type) =>
        Array.FindLast(Columns, column => column.Name.Contains(type, StringComparison.Ordinal)).Read?.Invoke(row) ?? "";

    private DRLocal? Find(Predicate<DRLocal> match) => GameEntry.DataTable.GetDataTable<DRLocal>()?.GetDataRow(match);
}
