/*
 * Draws one object per picture, each by a function that takes a canvas and a colour, and lists
 * those functions by name in a table. Each function first fills the picture with a background,
 * shared or its own, and then draws the object inside `centred`, in the coordinates of that
 * square. A later shape covers an earlier one, so the order of calls is part of the drawing.
 * `colourFor` settles a colour from a list of words.
 */
import type {Canvas} from './canvas'
import {darker, lighter, mix, NAMED} from './colour'
import {room} from './dishes'
import {setting} from './settings'

/**
 * Basket, books, lute and boat take only the canvas, which still fits this type. Their colours are
 * fixed, so a colour passed to them has no effect.
 */
type Draws = (canvas: Canvas, colour: string) => void

/** Of a thing that stands. */
export const shadow = (canvas: Canvas, wide: number, y = 838) =>
  canvas.ellipse(500, y, wide, 30, '#1a1026', 'opacity=".3"')

const bowl: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 250, 830)
    canvas.path('M400 780 H600 L586 834 H414 Z', darker(colour, 0.35))
    canvas.path(
      'M190 440 C200 690 330 800 500 800 C670 800 800 690 810 440 Z',
      canvas.gradient([lighter(colour, 0.35), colour, darker(colour, 0.35)], 20),
    )
    // Each T mirrors the control point before it: 330 560 about 440 512 gives 550 464, so the
    // lower edge of this band dips and rises in turn. Moving one point bends the curves after it
    // too.
    canvas.path(
      'M196 500 Q330 560 440 512 T690 530 T806 486 L810 440 H190 Z',
      lighter(colour, 0.55),
      'opacity=".55"',
    )
    canvas.ellipse(500, 440, 310, 74, lighter(colour, 0.4))
    canvas.ellipse(500, 446, 286, 60, canvas.gradient([darker(colour, 0.5), darker(colour, 0.1)]))
    canvas.path(
      'M262 560 C272 660 330 720 380 748',
      'none',
      'stroke="#fff" stroke-width="22" stroke-linecap="round" opacity=".35"',
    )
  }, 0.92)
}

const teapot: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 270)
    canvas.stroke('M300 520 C120 470 150 760 330 730', darker(colour, 0.15), 46)
    canvas.path(
      'M690 640 C800 620 790 480 900 420 L866 384 C740 430 720 520 660 540 Z',
      canvas.gradient([lighter(colour, 0.2), darker(colour, 0.2)]),
    )
    canvas.path(
      'M270 640 C270 480 380 400 500 400 C620 400 730 480 730 640 C730 780 640 838 500 838 C360 838 270 780 270 640 Z',
      canvas.gradient([lighter(colour, 0.4), colour, darker(colour, 0.3)], 30),
    )
    canvas.ellipse(500, 414, 118, 30, darker(colour, 0.2))
    canvas.path('M392 404 C410 330 590 330 608 404 Z', lighter(colour, 0.2))
    canvas.circle(500, 326, 30, darker(colour, 0.25))
    canvas.stroke('M330 600 C336 520 380 476 430 458', '#ffffff', 20, 'opacity=".45"')
  }, 0.92)
}

const rug: Draws = (canvas, colour) => {
  const {width, height, random} = canvas
  const wall = mix('#efe6d8', colour, 0.1)
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.3), darker(wall, 0.08)]))
  const cream = '#f4e8d2'
  const accent = random.pick(['#e0a13a', '#2b3a5e', '#2f8a7a'])
  canvas.centred(() => {
    canvas.rect(146, 66, 728, 890, '#1a1026', 'opacity=".2" rx="6"')
    for (let x = 150; x < 860; x += 16) {
      canvas.stroke(`M${x} 24 v40 M${x} 936 v40`, cream, 6)
    }
    canvas.rect(136, 50, 728, 900, colour)
    canvas.rect(166, 80, 668, 840, 'none', `stroke="${cream}" stroke-width="10"`)
    canvas.rect(190, 104, 620, 792, darker(colour, 0.16))
    for (let row = 0; row < 5; row++) {
      const y = 190 + row * 155
      for (let column = 0; column < 3; column++) {
        const x = 300 + column * 200
        // Largest first, so each smaller diamond leaves a ring of the one below. The largest is
        // 184 wide on a step of 200 and about 147 high on a step of 155, so neighbours don't
        // touch.
        for (const [size, paint] of [
          [92, cream],
          [70, colour],
          [46, accent],
          [20, cream],
        ] as const) {
          canvas.path(
            `M${x} ${y - size * 0.8} L${x + size} ${y} L${x} ${y + size * 0.8} L${x - size} ${y} Z`,
            paint,
          )
        }
      }
      // Runs midway between two rows, 78 being about half of 155. Twelve pairs of 25 + 25 go from
      // 200 to 800, inside the field of 190 to 810. The last row has none, as it would land at
      // 888, against the field's edge at 896.
      if (row < 4) canvas.stroke(`M200 ${y + 78} l${'25 -18 25 18 '.repeat(12).trim()}`, accent, 9)
    }
  }, 0.97)
}

const lamp: Draws = (canvas, colour) => {
  const {width, height} = canvas
  const copper = mix('#c97a3c', colour, 0.25)
  canvas.rect(0, 0, width, height, canvas.gradient(['#2b1c38', '#4a2a3c', '#221528']))
  for (let index = 0; index < 150; index++) {
    const angle = canvas.random.next() * Math.PI * 2
    // Spots lie in a ring around the middle. At 1000 by 750 the reach is 300 to 850 while the top
    // edge is 375 away, so some can fall outside the picture.
    const reach = canvas.random.between(0.3, 0.85) * Math.max(width, height)
    const x = width / 2 + Math.cos(angle) * reach
    const y = height / 2 + Math.sin(angle) * reach
    const size = (canvas.random.between(5, 15) * width) / 1000
    canvas.ellipse(
      x,
      y,
      size * 1.3,
      size,
      '#ffc66b',
      `opacity="${canvas.random.between(0.2, 0.7)}"`,
    )
  }
  canvas.circle(
    width / 2,
    height * 0.54,
    Math.min(width, height) * 0.72,
    canvas.glow('#ffb04f', 0.7),
  )
  canvas.centred(() => {
    canvas.stroke('M500 -300 V190', '#1a1026', 10)
    canvas.path('M430 260 Q500 130 570 260 Z', darker(copper, 0.2))
    canvas.path(
      'M430 256 H570 C740 360 760 640 570 790 H430 C240 640 260 360 430 256 Z',
      canvas.gradient([darker(copper, 0.15), lighter(copper, 0.4), darker(copper, 0.2)], 0),
    )
    for (let row = 0; row < 9; row++) {
      const y = 312 + row * 54
      // Half the width of a row of holes, following the bulge of the lamp: about 113 in row 0, 209
      // in row 4 and 144 in row 8.
      const half = 236 * Math.sin(Math.PI * (0.2 + row * 0.068)) - 26
      const holes = 5 + (row % 2) * 2
      for (let index = 0; index < holes; index++) {
        // Spreads the holes evenly from -half to half: with five, the factors are -1, -0.5, 0, 0.5
        // and 1. A row needs at least two holes, or this divides by zero.
        const x = 500 + half * ((index / (holes - 1)) * 2 - 1)
        canvas.path(`M${x} ${y - 17} l13 17 l-13 17 l-13 -17 Z`, '#fff3cf')
      }
    }
    canvas.path('M440 790 H560 L500 880 Z', darker(copper, 0.2))
    canvas.circle(500, 886, 15, copper)
  }, 0.94)
}

const babouches: Draws = (canvas, colour) => {
  setting(canvas, colour)
  canvas.centred(() => {
    shadow(canvas, 390, 800)
    // The far slipper comes first, up and to the right, so that the near one overlaps it.
    for (const [x, y] of [
      [70, -70],
      [-60, 40],
    ]) {
      canvas.group(`transform="translate(${x} ${y})"`, () => {
        canvas.path(
          'M180 700 C190 560 330 560 430 600 C560 650 740 600 830 690 C850 740 780 760 700 760 H230 C190 760 176 740 180 700 Z',
          canvas.gradient([lighter(colour, 0.3), darker(colour, 0.12)]),
        )
        canvas.path(
          'M196 668 C220 590 340 590 424 630 C380 690 260 700 196 668 Z',
          darker(colour, 0.5),
        )
        canvas.stroke(
          'M430 606 C470 650 460 720 440 754 M640 640 l30 60 M700 632 l26 56',
          lighter(colour, 0.6),
          9,
        )
        canvas.rect(190, 752, 620, 20, '#6b4a3a', 'rx="10"')
      })
    }
  })
}

const basket: Draws = canvas => {
  setting(canvas, '#d9b78a')
  canvas.centred(() => {
    shadow(canvas, 290)
    canvas.stroke('M330 480 C340 180 660 180 670 480', '#8a5632', 30)
    canvas.path('M230 470 H770 L710 830 H290 Z', canvas.gradient(['#e9c58a', '#b98a4e'], 0))
    for (let row = 0; row < 7; row++) {
      // Each row is 50 lower and 9 shorter at both ends, to follow the tapering sides: 238 to 762
      // in the first, 292 to 708 in the last. Rows 0, 3 and 6 are red.
      canvas.stroke(
        `M${238 + row * 9} ${500 + row * 50} H${762 - row * 9}`,
        row % 3 ? '#9c6c38' : '#c24a35',
        12,
        'stroke-dasharray="30 18"',
      )
    }
    for (const [x, colour] of [
      [330, '#f08a24'],
      [420, '#c24a35'],
      [510, '#f0c53a'],
      [600, '#6d8f4e'],
      [680, '#f08a24'],
    ] as const) {
      canvas.circle(x, 446, 62, canvas.gradient([lighter(colour, 0.3), darker(colour, 0.1)], 60))
    }
    canvas.rect(216, 466, 568, 34, '#a8753e', 'rx="17"')
  })
}

const books: Draws = canvas => {
  setting(canvas, '#2f6fb3')
  const {random} = canvas
  canvas.centred(() => {
    shadow(canvas, 330)
    let y = 838
    for (const colour of ['#2b3a5e', '#c24a35', '#e0a13a', '#2f8a7a', '#7a3f66']) {
      const high = random.between(62, 92)
      const wide = random.between(470, 610)
      const x = random.between(180, 250)
      // Books pile up from 838. Taking off the height first makes `y` the top of the book about to
      // be drawn and, after the loop, the top of the pile, between 378 and 528, where the open
      // book lies.
      y -= high
      canvas.rect(
        x,
        y,
        wide,
        high,
        canvas.gradient([lighter(colour, 0.18), darker(colour, 0.1)]),
        'rx="10"',
      )
      canvas.rect(x + wide - 26, y + 10, 26, high - 20, '#f6eee2')
      canvas.rect(x + 60, y, 14, high, lighter(colour, 0.5), 'opacity=".8"')
      canvas.rect(
        x + 130,
        y + high * 0.38,
        wide * 0.4,
        high * 0.2,
        '#f6e0b0',
        'opacity=".85" rx="4"',
      )
    }
    canvas.path(
      `M330 ${y} C390 ${y - 60} 450 ${y - 56} 500 ${y - 14} C550 ${y - 56} 610 ${y - 60} 670 ${y} L640 ${y + 4} H360 Z`,
      '#fdf6e6',
    )
    canvas.stroke(`M500 ${y - 12} V${y}`, '#c9b99a', 6)
  })
}

const lute: Draws = canvas => {
  setting(canvas, '#b8402f')
  canvas.centred(() => {
    canvas.group('transform="rotate(24 500 520)"', () => {
      canvas.path('M470 480 L480 60 H520 L530 480 Z', '#5b3626')
      canvas.path('M478 70 L400 -30 L436 -50 L522 60 Z', '#3d2620')
      // The same outline as the body, shifted to make its shadow. The shift turns with the group,
      // so 14 right and 16 down come out as about 6 right and 20 down.
      canvas.path(
        'M500 420 C640 440 730 590 700 740 C670 880 590 920 500 920 C410 920 330 880 300 740 C270 590 360 440 500 420 Z',
        '#5b3020',
        'transform="translate(14 16)" opacity=".4"',
      )
      canvas.path(
        'M500 420 C640 440 730 590 700 740 C670 880 590 920 500 920 C410 920 330 880 300 740 C270 590 360 440 500 420 Z',
        canvas.gradient(['#f0b56a', '#c27a3a'], 30),
      )
      canvas.circle(500, 640, 76, '#3a2018')
      canvas.circle(
        500,
        640,
        88,
        'none',
        'stroke="#7a4526" stroke-width="10" stroke-dasharray="8 7"',
      )
      canvas.rect(410, 808, 180, 26, '#4a2b20', 'rx="8"')
      for (const x of [482, 490, 498, 506, 514]) canvas.stroke(`M${x} 70 V815`, '#fdf3df', 3)
    })
  }, 0.95)
}

const boat: Draws = canvas => {
  room(canvas, '#a9c4cf')
  canvas.centred(() => {
    // Trestles go before the hull. Their tops at 640 end up just behind it, as its underside is at
    // about 642 there.
    for (const x of [280, 720])
      canvas.stroke(
        `M${x - 60} 850 L${x} 640 L${x + 60} 850 M${x - 44} 780 H${x + 44}`,
        '#7a5236',
        26,
      )
    canvas.path(
      'M90 610 C170 380 380 320 500 320 C620 320 830 380 910 610 Q500 700 90 610 Z',
      canvas.gradient(['#e9a765', '#9c5a30']),
    )
    // Starts at 1, since 0 would nearly retrace the hull's lower edge. The ends rise by 46 per
    // line and the control point by 84, so the first line sags (566 to 606) and the last arches
    // (428 to 354).
    for (let index = 1; index < 5; index++) {
      canvas.stroke(
        `M${90 + index * 26} ${612 - index * 46} Q500 ${690 - index * 84} ${910 - index * 26} ${612 - index * 46}`,
        '#7a4526',
        7,
        'opacity=".7"',
      )
    }
    canvas.stroke('M500 320 V650', '#7a4526', 16)
    canvas.ellipse(850, 838, 60, 14, '#1a1026', 'opacity=".3"')
    canvas.rect(806, 740, 88, 100, '#c24a35', 'rx="8"')
    canvas.ellipse(850, 742, 44, 12, '#f0d3a6')
  })
}

const bicycle: Draws = (canvas, colour) => {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient(['#f6efe2', '#e6d9c4']))
  canvas.rect(0, height * 0.8, width, height * 0.2, canvas.gradient(['#b99a80', '#8f7564']))
  canvas.centred(() => {
    for (const x of [280, 720]) {
      canvas.circle(x, 670, 165, 'none', 'stroke="#2c2a3a" stroke-width="20"')
      canvas.circle(x, 670, 150, 'none', 'stroke="#c9bfb4" stroke-width="8"')
      for (let index = 0; index < 12; index++) {
        const angle = (index / 12) * Math.PI * 2
        canvas.stroke(
          `M${x} 670 L${x + Math.cos(angle) * 148} ${670 + Math.sin(angle) * 148}`,
          '#9a939c',
          3,
        )
      }
    }
    canvas.stroke(
      'M280 670 L400 420 H650 L480 680 L400 420 M280 670 H480 M650 420 L720 670 M650 420 L636 340 H700',
      colour,
      22,
    )
    canvas.stroke('M386 390 L376 360 M330 356 H420', '#2c2a3a', 26)
    canvas.rect(190, 440, 140, 110, '#8a5632', 'rx="16"')
    canvas.rect(180, 410, 160, 46, '#6d8f4e', 'rx="22"')
    canvas.circle(480, 680, 34, '#2c2a3a')
  })
}

export const THINGS: Record<string, Draws> = {
  bowl,
  teapot,
  rug,
  lamp,
  babouches,
  basket,
  books,
  lute,
  boat,
  bicycle,
}

/**
 * The first word that names a colour wins, in the order of `words`. A random colour is picked only
 * when none does, so a named one leaves the random sequence untouched.
 */
export const colourFor = (canvas: Canvas, words: string[]) =>
  NAMED[words.find(word => word in NAMED) ?? canvas.random.pick(Object.keys(NAMED))]
