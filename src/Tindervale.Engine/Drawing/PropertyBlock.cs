namespace Tindervale.Engine.Drawing;

/// <summary>
/// Values that one renderer sets in place of its material's. Read the renderer's block, change it and write it back, and
/// what others have set there stays.
/// </summary>
public sealed class PropertyBlock
{
    internal MaterialValues Values { get; } = new();

    public float GetFloat(int id) => GetColor(id).R;

    public void SetFloat(int id, float value) => Values.Set(id, new Color(value, 0f, 0f, 0f));

    public Color GetColor(int id) => Values.TryGet(id, out var value) ? value : default;

    public void SetColor(int id, Color value) => Values.Set(id, value);

    public void Clear() => Values.Clear();
}
