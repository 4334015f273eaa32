using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>Knows what the last save held.</summary>
public sealed class Witness(IWeb server) : IWeb
{
    static readonly eAssetType[] assets = [eAssetType.Gold, eAssetType.Silver, eAssetType.Jewel, eAssetType.RebirthPoint];

    /// <summary>What is saved and no clock changes.</summary>
    public static string[] Record
    {
        get
        {
            var save = new SaveData();
            save.ToJson();
            // Heroes that were there from the beginning get this mark with their first load.
            string heroes = save._userCharacterData!.Replace("\"beforePurchased\":false", "\"beforePurchased\":true", StringComparison.Ordinal);
            return
            [
                heroes, save._userInventoryData!, save._userStorageData!, save._userRuneInventoryData!, save._userArtifactData!,
                save._questData!, save._mailData!, save._missionData!,
                .. assets.Select(asset => $"{asset} {DataManager.Instance.GetAssetAmount(asset)}"),
            ];
        }
    }

    /// <summary>Empty before the first save.</summary>
    public string[] Saved { get; private set; } = [];

    public WebCall Get(Uri address) => server.Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        if (form.Contains(new("Mode", $"{(int)eServerAPIType.SaveUserData}".ToZip())))
            Saved = Record;
        return server.Post(address, form, key);
    }
}
