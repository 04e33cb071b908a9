//! color _Color 0.29 0.145 0.27 1
//! vector _Focus 0 0 0 0
//! float _RadiusSqr 2

// A cloth with a round opening.
vec4 Pixel()
{
    vec2 away = (spriteUv * 2.0 - 1.0 - _Focus.xy) * vec2(1.0, _ScreenRatio);
    float distance = length(away), edge = max(fwidth(distance), 0.0001);
    float cover = clamp((distance - sqrt(_RadiusSqr)) / edge + 0.5, 0.0, 1.0);
    return vec4(_Color.rgb * cover, cover);
}
