using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Sets up a training: how strong the dummies are and where they stand. What was chosen last comes back the next time.</summary>
public sealed class Training : Component, iShow
{
    const int Columns = 3;
    const float Size = 96f, Pitch = 104f;

    const string LevelKey = "TrainingLevel", PositionKey = "TrainingPositionData";

    readonly Place[] positionItems = new Place[TrainingPositionInfo.SlotCount];
    InputField stageLevel = null!;    // bound by Build
    KitButton startButton = null!;

    /// <summary>A place that takes a dummy or gives it back.</summary>
    sealed class Place(ItemCell cell)
    {
        public bool IsSet
        {
            get;
            set
            {
                field = value;
                cell.Show(value ? new CellContent(Util.GetAtlas(eAtlasType.UIIcon), nameof(eUnitID.Dummy).ToLowerInvariant()) : new CellContent(Kit.Icons, "plus"));
            }
        }
    }

    [Window(Kind.Training)]
    public static SceneObject Build() => Kit.Window<Training>("훈련", (window, body) =>
    {
        body.TranslatedLabel("스테이지");
        InputField stage = window.stageLevel = body.Input("", mostLetters: 7);
        stage.ChangedByPlayer = typed =>
        {
            if (!typed.All(char.IsAsciiDigit))
                stage.Text = string.Concat(typed.Where(char.IsAsciiDigit));
        };
        body.AddSpace(8f);
        SceneObject field = Kit.Container(body.Object, "field", body.TakeHeight(Columns * Pitch));
        float left = (body.Width - Columns * Pitch) / 2f;
        for (int i = 0; i < TrainingPositionInfo.SlotCount; i++)
        {
            int place = i;
            // Each row of slots is a column on the field, the front one next to the heroes.
            ItemCell cell = Kit.Cell(field, left + i / Columns * Pitch, i % Columns * Pitch, Size, () => window.OnClick_Place(place));
            window.positionItems[i] = new Place(cell);
        }
        body.MainButton("훈련 시작", window.OnClick_Start, button => window.startButton = button);
    });

    public void Show()
    {
        string server = Util.GetServerKey();
        Object.SetTitle($"{Locale.Text("훈련")} ({Util.GetStageModeTitle(eStageMode.Forest)})");
        stageLevel.Text = World.Settings.GetInt(server + LevelKey, HighestStage).ToString();
        TrainingPositionInfo stored = TrainingPositionInfo.Read(server + PositionKey);
        for (int i = 0; i < positionItems.Length; i++)
            positionItems[i].IsSet = stored.position[i];
        UpdateStartButton();
    }

    static int HighestStage => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);

    public int GetSetCount() => positionItems.Count(place => place.IsSet);

    public void UpdateStartButton() => startButton.IsEnabled = GetSetCount() > 0;

    public void OnClick_Start()
    {
        SoundManager.PlayButtonClick();
        int stage = Math.Max(int.TryParse(stageLevel.Text, out int wanted) ? wanted : HighestStage, 1);
        var positions = new TrainingPositionInfo { position = [.. positionItems.Select(place => place.IsSet)] };
        string server = Util.GetServerKey();
        World.Settings.SetInt(server + LevelKey, stage);
        StoredRecord.Write(server + PositionKey, positions);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = stage }, positions);
    }

    void OnClick_Place(int place)
    {
        SoundManager.PlayButtonClick();
        positionItems[place].IsSet = !positionItems[place].IsSet;
        UpdateStartButton();
    }
}
