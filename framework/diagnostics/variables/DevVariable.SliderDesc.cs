namespace Quorin;

public partial class DevVariable
{
    /// <summary>The range in which a variable is moved.</summary>
    public class SliderDesc
    {
        public int IntMin;
        public int IntMax;
        public int IntStep;
        public float FloatMin;
        public float FloatMax;
        public float FloatStep;

        /// <summary>How a value is shown.</summary>
        public string FormatString = "F";

        public bool IsIntRanged => IntMin != IntMax;
        public bool IsFloatRanged => FloatMin != FloatMax;
        public bool IsRanged => IsIntRanged || IsFloatRanged;
    }
}
