//! color _Color 0.29 0.145 0.27 1
//! color _StitchColor 1 0.93 0.85 1
//! vector _Focus 0 0 0 0
//! vector _SizeMultiply 1 1 1 1
//! vector _RadiusSqr 2 1 1 0
//! float _ScreenAlpha 1

// A cloth with a round opening that has a soft edge and a seam around it.
vec4 Pixel()
{
    vec2 away = (spriteUv * 2.0 - 1.0 - _Focus.xy) * _SizeMultiply.zw;
    float square = dot(away, away);
    float cover = clamp((square - _RadiusSqr.y) * _RadiusSqr.z, 0.0, 1.0) * _ScreenAlpha;

    float distance = sqrt(square), seam = sqrt(_RadiusSqr.x) + 0.035;
    float line = 1.0 - smoothstep(0.004, 0.0065, abs(distance - seam));
    float dashes = max(6.0, floor(seam * 60.0));
    float dash = smoothstep(0.28, 0.34, abs(fract(atan(away.y, away.x) / 6.2831853 * dashes) - 0.5) * 1.0 + 0.12);
    float thread = line * dash * smoothstep(0.02, 0.12, seam - 0.035) * _StitchColor.a;
    return vec4(mix(_Color.rgb, _StitchColor.rgb, thread) * cover, cover);
}
