using System.Numerics;

namespace Vellicor.Game;

/// <summary>Pictures in rows, one of which is chosen.</summary>
public sealed class IconPicker : Component
{
    const float Size = 76f, Pitch = 83f;
    const int Columns = 7;

    readonly List<KitButton> iconList = [];
    ListPanel list = null!;    // bound by Build

    /// <summary>From 1 on; 0 while none is chosen.</summary>
    public int SelectedIndex
    {
        get => iconList.FindIndex(icon => icon.IsChosen) + 1;
        set
        {
            for (int i = 0; i < iconList.Count; i++)
                iconList[i].IsChosen = i + 1 == value;
        }
    }

    /// <param name="name">Of the picture with this number.</param>
    public static IconPicker Build(Body body, float height, Atlas atlas, int count, Func<int, string> name)
    {
        ListPanel list = Kit.List(body.Object, body.TakeHeight(height), new Vector2(Pitch), Columns);
        IconPicker picker = list.Object.AddComponent<IconPicker>();
        picker.list = list;
        for (int index = 1; index <= count; index++)
            picker.AddIcon(index, atlas, name(index));
        list.Reposition();
        return picker;
    }

    /// <summary>The chosen one is seen.</summary>
    public void ShowSelected() => list.Scroll.JumpTo(Math.Max(0, SelectedIndex - 1) / Columns * Pitch);

    void AddIcon(int index, Atlas atlas, string name)
    {
        const float inset = 8f;
        KitButton icon = KitButton.Build(list.Content, new Rect(0f, 0f, Size, Size), "button secondary", () =>
        {
            SoundManager.PlayButtonClick();
            SelectedIndex = index;
        });
        icon.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        Kit.Icon(icon.Content, new Rect(inset, inset - 1f, Size - 2f * inset, Size - 2f * inset), atlas, name);
        iconList.Add(icon);
    }
}
