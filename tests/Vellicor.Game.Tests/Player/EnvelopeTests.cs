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

    static string Save() => DataManager.Instance.userData.GetSaveData().ToJson();

    static void Load(string envelope)
    {
        var player = new UserData { initLoadUserDataResult = eLoadingDataResult.Done };
        DataManager.Instance.userData = player;
        Assert.True(SaveData.TryRead(player, Json.Read<SaveDataClass>(envelope)));
    }
}
