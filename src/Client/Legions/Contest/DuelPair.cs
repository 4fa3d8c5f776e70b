namespace Qingshi.Client.Legions;

/// <summary>The two ends of a row. A side without a portrait has nobody.</summary>
public sealed class DuelPair : DuelPairBase
{
    public void Show((int Head, int Frame, string Name) attacker, (int Head, int Frame, string Name) defender)
    {
        (attack_obj.Active, protect_obj.Active) = (attacker.Head != 0, defender.Head != 0);
        (a_name_txt.Text, p_name_txt.Text) = (attacker.Name, defender.Name);
        a_face.Show(attacker.Head, attacker.Frame);
        p_face.Show(defender.Head, defender.Frame);
    }
}
