namespace Tindervale.Engine.Drawing;

/// <summary>Named values of a material or a renderer. There are only a few in each, so a search through all is the quickest.</summary>
internal sealed class MaterialValues
{
    private int[] _ids = new int[4];
    private Color[] _values = new Color[4];
    private int _count;

    public bool Has(int id) => IndexOf(id) >= 0;

    /// <summary>Looks up a value; a single number is stored in the red component.</summary>
    public bool TryGet(int id, out Color value)
    {
        var index = IndexOf(id);
        value = index < 0 ? default : _values[index];
        return index >= 0;
    }

    public void Set(int id, Color value)
    {
        var index = IndexOf(id);
        if (index < 0)
        {
            if (_count == _ids.Length)
            {
                Array.Resize(ref _ids, _count * 2);
                Array.Resize(ref _values, _count * 2);
            }

            index = _count++;
            _ids[index] = id;
        }

        _values[index] = value;
    }

    public void Clear() => _count = 0;

    public void CopyFrom(MaterialValues other)
    {
        Clear();
        for (var i = 0; i < other._count; i++) Set(other._ids[i], other._values[i]);
    }

    private int IndexOf(int id)
    {
        for (var i = 0; i < _count; i++)
        {
            if (_ids[i] == id) return i;
        }

        return -1;
    }
}
