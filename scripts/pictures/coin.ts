/** A golden coin with the face of the sun. */
import {all} from './kit'
import {disc} from './leaf'

/** Metal under a lamp, from the heights of a drawing. */
export const METAL = `<filter id="metal" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">
    <feGaussianBlur in="SourceAlpha" stdDeviation="1.7" result="height"/>
    <feDiffuseLighting in="height" surfaceScale="13" diffuseConstant="1.15" lighting-color="#FFB52E" result="raw"><feDistantLight azimuth="232" elevation="52"/></feDiffuseLighting>
    <feComponentTransfer in="raw" result="lit"><feFuncR type="linear" slope=".72" intercept=".28"/><feFuncG type="linear" slope=".85" intercept=".1"/></feComponentTransfer>
    <feSpecularLighting in="height" surfaceScale="11" specularConstant="1.1" specularExponent="22" lighting-color="#FFF4CC" result="shine"><feDistantLight azimuth="232" elevation="46"/></feSpecularLighting>
    <feComposite in="shine" in2="lit" operator="arithmetic" k1="0" k2=".75" k3="1" k4="0" result="both"/>
    <feComponentTransfer in="SourceAlpha" result="whole"><feFuncA type="linear" slope="9"/></feComponentTransfer>
    <feComposite in="both" in2="whole" operator="in"/>
  </filter>`

/** The sun as heights, 186 around 0: what is more opaque stands higher. */
export function coin() {
  const spin = (count: number, make: (angle: number, i: number) => string) =>
    all(count, i => make((i / count) * 2 * Math.PI, i))
  const at = (angle: number, r: number) =>
    `${(Math.cos(angle) * r).toFixed(1)} ${(Math.sin(angle) * r).toFixed(1)}`
  const rays = spin(16, (a, i) =>
    i % 2
      ? `<path d="M${at(a - 0.15, 76)}Q${at(a - 0.12, 104)} ${at(a + 0.05, 118)}Q${at(a - 0.02, 130)} ${at(a, 143)}Q${at(a + 0.16, 126)} ${at(a + 0.1, 112)}Q${at(a + 0.06, 96)} ${at(a + 0.15, 76)}Z"/>`
      : `<path d="M${at(a - 0.16, 76)}L${at(a, 148)}L${at(a + 0.16, 76)}Z"/>`,
  )
  return `<g filter="url(#metal)" fill="#fff">
    <circle r="186" opacity=".42"/>
    <path d="${disc(0, 0, 186)}${disc(0, 0, 170)}" fill-rule="evenodd" opacity=".8"/>
    ${spin(48, a => `<circle cx="${(Math.cos(a) * 159).toFixed(1)}" cy="${(Math.sin(a) * 159).toFixed(1)}" r="4.6" opacity=".8"/>`)}
    <g opacity=".62">${rays}</g>
    <circle r="76" opacity=".5"/><circle r="71" opacity=".5"/><circle r="60" opacity=".25"/>
    <g fill="none" stroke="#fff" stroke-linecap="round" opacity=".95">
      <path d="M-44 -20Q-28 -36 -10 -22M44 -20Q28 -36 10 -22" stroke-width="6"/>
      <path d="M-40 -6Q-26 6 -13 -5M40 -6Q26 6 13 -5" stroke-width="4.5"/>
      <path d="M-7 -20Q-4 8 -11 18Q0 26 11 18Q4 8 7 -20" stroke-width="5"/>
      <path d="M-24 35Q-10 30 0 34Q10 30 24 35Q0 54 -24 35Z" stroke-width="4" fill="#fff"/>
    </g>
    <circle cx="-42" cy="18" r="11" opacity=".35"/><circle cx="42" cy="18" r="11" opacity=".35"/>
  </g>`
}
