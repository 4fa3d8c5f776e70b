/*
 * The sides of the game; Palette gives Free its fallback colour and sign.
 */
namespace Qingshi.Engine.Models;

public enum Kingdom { Wei, Shu, Wu, Free }
