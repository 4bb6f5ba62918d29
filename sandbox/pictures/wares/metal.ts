/*
 * Paints scenes of metalware and offers them by name. The copper plate and the lantern blend the
 * caller's colour into their tones, while the mirror ignores it. Shine comes from gradients that
 * switch between light and dark, and from pale streaks clipped to the object's outline.
 * Backgrounds go down first, and the bands that hide joints come late, so shapes cannot be
 * reordered freely.
 */
import type {Canvas} from '../canvas'
import {darker, lighter, mix} from '../colour'
import {hangingWall} from '../settings'
import {rosette} from './clay'

type Draws = (canvas: Canvas, colour: string) => void

const COPPER = '#c97a3c'

const copper: Draws = (canvas, colour) => {
  hangingWall(canvas, canvas.random.pick(['#2c5a60', '#36466e', '#7c4048']))
  const metal = mix(COPPER, colour, 0.1)
  canvas.centred(() => {
    canvas.circle(526, 540, 412, '#0e0a18', 'opacity=".4"')
    canvas.circle(
      500,
      500,
      410,
      canvas.gradient(
        [lighter(metal, 0.7), darker(metal, 0.4), lighter(metal, 0.5), darker(metal, 0.3)],
        50,
      ),
    )
    const shine = [
      darker(metal, 0.3),
      lighter(metal, 0.5),
      darker(metal, 0.05),
      lighter(metal, 0.75),
      metal,
      darker(metal, 0.35),
    ]
    canvas.circle(500, 500, 372, canvas.gradient(shine, 40))
    const line = `stroke="${darker(metal, 0.42)}" stroke-width="5"`
    for (const radius of [352, 300, 214, 92]) canvas.circle(500, 500, radius, 'none', line)
    // The pairs given to rosette fit between the engraved circles with 6 to spare: 306 to 346 lies
    // between 300 and 352, and 98 to 294 between 92 and 300. Moving a circle means moving its
    // neighbours' pairs too.
    rosette(canvas, [500, 500], [306, 346], 40, darker(metal, 0.36))
    rosette(canvas, [500, 500], [98, 294], 12, darker(metal, 0.3))
    rosette(canvas, [500, 500], [130, 262], 12, lighter(metal, 0.45))
    rosette(canvas, [500, 500], [12, 86], 8, darker(metal, 0.34))
    // The plate's circle is written as two half arcs because an SVG arc that ends where it starts
    // draws nothing. The streaks begin and end outside the plate, so the clip has to trim them.
    canvas.inside('M90 500 a410 410 0 1 0 820 0 a410 410 0 1 0 -820 0 Z', () => {
      canvas.path('M160 60 L420 -20 L820 980 L560 1040 Z', '#fff3d6', 'opacity=".16"')
      canvas.path('M470 -20 L540 -30 L930 940 L870 960 Z', '#fff3d6', 'opacity=".16"')
    })
  }, 0.98)
}

const lantern: Draws = (canvas, colour) => {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient(['#1c2346', '#4a3560', '#a0566a']))
  // The floor line hangs below the middle by a share of the shorter side, which is 800 on a 1000
  // square and 1050 on 1000 by 1500. It never passes 0.8 of the height, so the floor keeps a
  // positive depth.
  const floor = height / 2 + 0.3 * Math.min(width, height)
  canvas.rect(0, floor, width, height - floor, canvas.gradient(['#5a3448', '#2a1830']))
  canvas.circle(
    width / 2,
    height * 0.54,
    Math.min(width, height) * 0.7,
    canvas.glow('#ffb655', 0.8),
  )
  canvas.centred(() => {
    canvas.ellipse(500, 866, 300, 40, '#ffcf7a', 'opacity=".35"')
    canvas.ellipse(500, 852, 220, 22, '#120a1a', 'opacity=".6"')
    canvas.circle(500, 150, 42, 'none', `stroke="${COPPER}" stroke-width="14"`)
    canvas.path(
      'M500 178 C560 220 580 270 690 316 H310 C420 270 440 220 500 178 Z',
      canvas.gradient([lighter(COPPER, 0.4), darker(COPPER, 0.34)], 0),
    )
    canvas.path('M316 330 H684 L720 800 H280 Z', darker(COPPER, 0.45))
    const glass = mix(colour, '#ffb84a', 0.3)
    for (const [left, right, strength] of [
      [300, 398, 0.75],
      [414, 586, 1],
      [602, 700, 0.65],
    ]) {
      // Pulls a pane's top corners a tenth of the way towards the centre line, so 300 becomes 320
      // and 700 becomes 680. The gaps of 16 between panes at the foot let the dark body show as
      // struts.
      const lean = (at: number) => 500 + (at - 500) * 0.9
      const pane = `M${lean(left)} 356 H${lean(right)} L${right} 772 H${left} Z`
      canvas.path(pane, canvas.gradient([glass, '#ffe9ae', glass]), `opacity="${strength}"`)
      canvas.inside(pane, () => {
        const middle = (left + right) / 2
        for (let row = 0; row < 6; row++) {
          const y = 392 + row * 70
          const frame = `stroke="${darker(COPPER, 0.35)}" stroke-width="8"`
          canvas.path(
            `M${middle} ${y - 34} l34 34 l-34 34 l-34 -34 Z`,
            glass,
            `${frame} fill-opacity=".55"`,
          )
        }
      })
    }
    canvas.circle(500, 600, 150, canvas.glow('#fffbe6', 1))
    canvas.rect(
      262,
      796,
      476,
      46,
      canvas.gradient([lighter(COPPER, 0.3), darker(COPPER, 0.3)]),
      'rx="12"',
    )
    // Covers the seam between the roof, which ends at 316, and the body, which starts at 330.
    canvas.rect(
      296,
      314,
      408,
      30,
      canvas.gradient([lighter(COPPER, 0.4), darker(COPPER, 0.2)]),
      'rx="10"',
    )
  }, 0.94)
}

const mirror: Draws = canvas => {
  hangingWall(canvas, canvas.random.pick(['#2c5a60', '#b9643f', '#c3d6d6']))
  const brass = '#d8a43c'
  canvas.centred(() => {
    canvas.circle(524, 536, 350, '#0e0a18', 'opacity=".28"')
    for (let ray = 0; ray < 32; ray++) {
      // Long and short rays alternate, and the even count of 32 keeps the pattern unbroken all the
      // way round. Their feet lie 260 from the centre, hidden under the disc of radius 296 that is
      // drawn next.
      const long = ray % 2 ? 396 : 446
      canvas.path(
        `M486 ${500 - 260} L500 ${500 - long} L514 ${500 - 260} Z`,
        canvas.gradient([lighter(brass, 0.4), darker(brass, 0.2)]),
        `transform="rotate(${(ray / 32) * 360} 500 500)"`,
      )
    }
    canvas.circle(
      500,
      500,
      296,
      canvas.gradient([lighter(brass, 0.5), darker(brass, 0.3), lighter(brass, 0.2)], 50),
    )
    canvas.circle(
      500,
      500,
      276,
      'none',
      `stroke="${darker(brass, 0.4)}" stroke-width="12" stroke-dasharray="14 13"`,
    )
    const glass = 'M248 500 a252 252 0 1 0 504 0 a252 252 0 1 0 -504 0 Z'
    canvas.path(glass, canvas.gradient(['#f4fbff', '#b9d2da', '#e3eef0'], 60))
    canvas.inside(glass, () => {
      canvas.path('M250 700 H760 V800 H250 Z', '#c99a6a', 'opacity=".45"')
      canvas.path('M560 700 V420 Q620 330 680 420 V700 Z', '#7f9ea8', 'opacity=".55"')
      canvas.path('M300 720 L520 220 H600 L380 760 Z', '#ffffff', 'opacity=".5"')
    })
  }, 0.98)
}

export const METAL: Record<string, Draws> = {copper, lantern, mirror}
