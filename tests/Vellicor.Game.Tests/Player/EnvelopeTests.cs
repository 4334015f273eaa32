using Roveru77;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class EnvelopeTests
{
    [Fact]
    public void What_was_played_comes_back_byte_for_byte()
    {
        using var play = Headless.NewPlayer(seed: 3);
        // The first load marks the heroes of the start as bought.
        Load(Save());
        string saved = FullSave.Play(play);
        Load(saved);
        Assert.Equal(saved, Save());
        Assert.Equal(12_345, DataManager.Instance.GetAssetAmount(eAssetType.Gold));
    }

    [Fact]
    public void The_server_keeps_what_was_saved_and_nothing_after()
    {
        using var play = Headless.AtHome(seed: 9);
        DataManager data = DataManager.Instance;
        FullSave.Play(play);
        data.ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: true);
        play.StepUntil(data.userData.IsFinishedSave, seconds: 1f);
        Assert.Equal(eServerResult.OK, data.savedDataResult);
        int items = InventoryManager.Instance.GetItemCount();
        data.UpdateAsset(eAssetType.Gold, 1);

        play.LoadPlayer();
        Assert.Equal((12_345, items), (data.GetAssetAmount(eAssetType.Gold), InventoryManager.Instance.GetItemCount()));
        Assert.Equal(31, data.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!.level);
    }

    static string Save() => DataManager.Instance.userData.GetSaveData().ToJson();

    static void Load(string envelope)
    {
        var player = new UserData { initLoadUserDataResult = eLoadingDataResult.Done };
        DataManager.Instance.userData = player;
        Assert.True(SaveData.TryRead(player, Json.Read<SaveDataClass>(envelope)));
    }
}
