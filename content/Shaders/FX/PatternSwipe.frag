//! color _Color 0.36 0.2 0.42 1
//! color _OtherColor 0.29 0.145 0.27 1
//! color _StitchColor 1 0.93 0.85 0.5
//! float _Period 0.4
//! float _Progress 0
//! vector _PatternFill 14 8 0 0
//! vector _InOutArg 0 1 1 -1
//! vector _Coeff 0.03 2.6 1 1

// Patches of cloth that grow one after the other until they are sewn together.
vec4 Pixel()
{
    vec2 place = spriteUv * _PatternFill.xy, patchNumber = min(floor(place), _PatternFill.xy - 1.0);
    float last = max(_PatternFill.x + _PatternFill.y - 2.0, 1.0);
    float turn = (_InOutArg.z + _InOutArg.w * (patchNumber.x + _PatternFill.y - 1.0 - patchNumber.y) / last) * last;
    float grown = _InOutArg.x + _InOutArg.y * clamp((_Progress - turn * _Coeff.x) * _Coeff.y, 0.0, 1.0);

    vec2 inside = place - patchNumber - 0.5;
    float angle = (1.0 - grown) * 0.9;
    inside = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * inside;
    float size = 0.5 * grown * (2.0 - grown);
    vec2 distances = size - abs(inside);
    float border = min(distances.x, distances.y), edge = max(fwidth(place.y), 0.0001);
    float cover = grown >= 1.0 ? 1.0 : grown <= 0.0 ? 0.0 : clamp(border / edge + 0.5, 0.0, 1.0);

    float along = distances.x < distances.y ? inside.y : inside.x;
    float thread = (1.0 - smoothstep(0.014, 0.024, abs(border - 0.07))) * step(0.42, fract(along * 9.0 + 0.21)) * _StitchColor.a;
    vec3 cloth = mod(patchNumber.x + patchNumber.y, 2.0) < 0.5 ? _Color.rgb : _OtherColor.rgb;
    return vec4(mix(cloth, _StitchColor.rgb, thread) * cover, cover);
}
