using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Passes requests to a server, and remembers the player's state at the last save.</summary>
public sealed class SaveObserver(IWeb server) : IWeb
{
    static readonly eAssetType[] assets = [eAssetType.Gold, eAssetType.Silver, eAssetType.Jewel, eAssetType.RebirthPoint];

    /// <summary>The parts of the player's state that are saved and that don't change with time.</summary>
    public static string[] CurrentState
    {
        get
        {
            var save = new SaveData();
            save.ToJson();
            // This value of a new player's heroes changes when the game loads them for the first time.
            string heroes = save._userCharacterData!.Replace("\"beforePurchased\":false", "\"beforePurchased\":true", StringComparison.Ordinal);
            return
            [
                heroes, save._userInventoryData!, save._userStorageData!, save._userRuneInventoryData!, save._userArtifactData!,
                save._questData!, save._mailData!, save._missionData!,
                .. assets.Select(asset => $"{asset} {DataManager.Instance.GetAssetAmount(asset)}"),
            ];
        }
    }

    /// <summary>The state at the last save; empty before the first one.</summary>
    public string[] LastSave { get; private set; } = [];

    public WebCall Get(Uri address) => server.Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        bool isSave = form.Contains(new("Mode", $"{(int)eServerAPIType.SaveUserData}".ToZip()));
        if (isSave)
            LastSave = CurrentState;
        return server.Post(address, form, key);
    }
}
