/*
 * Paints food as SVG shapes on a Canvas, one function per dish, with a record at the end that
 * finds them by name. A dish first fills the whole picture with a table from above or a wall and
 * table edge from the side, then draws inside centred, whose square of 1000 by 1000 lets fixed
 * coordinates fit pictures of different sizes. Shapes stack in call order, so shadows come before
 * what casts them. Chance comes from canvas.random, so one more draw shifts the values that later
 * calls get.
 */
import type {Canvas} from './canvas'
import {darker, lighter} from './colour'

type Draws = (canvas: Canvas) => void

const TABLES = ['#b9734a', '#8c5a45', '#2f6f78', '#d9b78a', '#5b6b86', '#c9604a']
const GLAZES = ['#2f6fb3', '#efe9dd', '#3f8f8a', '#e0a13a', '#f2e3c9']

/** A table from above, with a folded cloth under whatever stands on it. */
export function table(canvas: Canvas) {
  const {width, height, random} = canvas
  const wood = random.pick(TABLES)
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wood, 0.16), darker(wood, 0.12)], 60))
  // Five seams part six boards: at a height of 600 they lie at 100, 200, 300, 400 and 500, none on
  // an edge.
  for (let index = 1; index < 6; index++) {
    const y = (height / 6) * index
    canvas.stroke(`M0 ${y} H${width}`, darker(wood, 0.3), height * 0.003, 'opacity=".5"')
  }
  const cloth = random.pick(['#f6eee2', '#e9d9c0', '#dfe8ea'])
  canvas.centred(() => {
    canvas.group('transform="rotate(-12 500 500)"', () => {
      canvas.rect(70, 170, 860, 700, '#1a1026', 'opacity=".18" rx="18"')
      canvas.rect(60, 150, 860, 700, cloth, 'rx="18"')
      for (const x of [110, 140, 840, 870]) canvas.rect(x, 150, 12, 700, '#c24a35', 'opacity=".65"')
    })
  })
}

/**
 * Stacks shadow, rim, dashed ring and well from the largest circle to the smallest. The well takes
 * 0.78 of the radius, which is the room for food: a plate of 360 leaves about 281.
 */
function plate(canvas: Canvas, glaze: string, radius = 350) {
  canvas.circle(512, 526, radius + 6, '#1a1026', 'opacity=".28"')
  canvas.circle(500, 500, radius, canvas.gradient([lighter(glaze, 0.24), glaze], 60))
  canvas.circle(
    500,
    500,
    radius * 0.9,
    'none',
    `stroke="${darker(glaze, 0.3)}" stroke-width="7" stroke-dasharray="26 18" opacity=".55"`,
  )
  // Runs from dark to light where the rim runs from light to dark, which makes the well look
  // sunken.
  canvas.circle(
    500,
    500,
    radius * 0.78,
    canvas.gradient([darker(glaze, 0.12), lighter(glaze, 0.16)], 60),
  )
}

/**
 * Calls draw at random points of a disc around 500, 500. Reach bounds the points, not the shapes,
 * so a shape can stick out by its own size.
 */
function scatter(
  canvas: Canvas,
  count: number,
  reach: number,
  draw: (x: number, y: number) => void,
) {
  for (let index = 0; index < count; index++) {
    const angle = canvas.random.next() * Math.PI * 2
    // The square root spreads the points evenly over the area. A chance of 0.25 with a reach of
    // 200 gives 100, and the disc within 100 holds a quarter of the area; without the root the
    // points would crowd in the middle.
    const distance = Math.sqrt(canvas.random.next()) * reach
    draw(500 + Math.cos(angle) * distance, 500 + Math.sin(angle) * distance)
  }
}

const herbs = (canvas: Canvas, reach: number, count = 26) =>
  scatter(canvas, count, reach, (x, y) => {
    const turn = canvas.random.next() * 360
    canvas.ellipse(
      x,
      y,
      17,
      7,
      canvas.random.pick(['#5f9b4a', '#3f7d3f', '#86b35a']),
      `transform="rotate(${turn} ${x} ${y})"`,
    )
  })

/**
 * The spokes end inside the pulp: at a size of 66 the pulp reaches 55.4, a spoke 51.5 plus 2.6 for
 * its round end.
 */
function lemon(canvas: Canvas, x: number, y: number, size: number) {
  canvas.circle(x, y, size, '#f0c53a')
  canvas.circle(x, y, size * 0.84, '#fbeaa2')
  for (let index = 0; index < 8; index++) {
    const angle = (index / 8) * Math.PI * 2
    canvas.stroke(
      `M${x} ${y} L${x + Math.cos(angle) * size * 0.78} ${y + Math.sin(angle) * size * 0.78}`,
      '#f0c53a',
      size * 0.08,
    )
  }
}

const sardines: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    plate(canvas, canvas.random.pick(GLAZES), 380)
    // Five fish lie 82 apart, from y 330 to 658. The curves pull towards 52, but a body bulges
    // only about 28 to each side and the tail fin 38, so level fish keep a gap.
    for (let index = 0; index < 5; index++) {
      const y = 330 + index * 82
      canvas.group(`transform="rotate(${canvas.random.between(-5, 5)} 500 ${y})"`, () => {
        canvas.path(
          `M250 ${y} Q420 ${y - 52} 640 ${y - 8} L716 ${y - 38} Q700 ${y} 716 ${y + 38} L640 ${y + 8} Q420 ${y + 52} 250 ${y} Z`,
          canvas.gradient(['#5f7f93', '#c9d7dc', '#8fa3ad']),
        )
        for (const x of [380, 440, 500, 560])
          canvas.stroke(`M${x} ${y - 22} l22 44`, '#4a3440', 8, 'opacity=".55"')
        canvas.circle(292, y - 6, 7, '#22202c')
      })
    }
    herbs(canvas, 250)
    lemon(canvas, 700, 320, 66)
    lemon(canvas, 310, 700, 58)
  })
}

const tagine: Draws = canvas => {
  room(canvas, '#e9b27f')
  canvas.centred(() => {
    canvas.ellipse(500, 838, 350, 40, '#1a1026', 'opacity=".3"')
    for (const x of [420, 500, 575])
      canvas.stroke(`M${x} 170 q-40 -60 0 -110 q40 -50 0 -100`, '#ffffff', 18, 'opacity=".3"')
    canvas.path('M456 236 Q500 190 544 236 L540 290 H460 Z', '#a8492f')
    // Turned by 0 the gradient runs from left to right, dark at both sides and bright between,
    // which rounds the lid.
    canvas.path(
      'M462 280 H538 C560 470 700 560 760 690 H240 C300 560 440 470 462 280 Z',
      canvas.gradient(['#a5432b', '#d9744c', '#8f3524'], 0),
    )
    canvas.stroke(
      'M300 600 Q500 660 700 600 M262 664 Q500 730 738 664',
      '#f0d3a6',
      12,
      'stroke-dasharray="4 30"',
    )
    canvas.path(
      'M180 690 H820 C820 790 740 842 640 842 H360 C260 842 180 790 180 690 Z',
      canvas.gradient(['#c8603d', '#7f2f22']),
    )
    // Covers the seam at 690 where lid and base meet, so it must come after both.
    canvas.rect(166, 676, 668, 34, '#d9805a', 'rx="17"')
  })
}

/** A table edge before a soft wall, for what is seen from the side. */
export function room(canvas: Canvas, wall: string) {
  // The floor matches 740 in the square of centred: at 800 by 600 it is 300 + 144 = 444, and 444 /
  // 600 is 0.74. What stands on the table ends below that, as the tagine does at 842.
  const {width, height, floor, random} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.3), darker(wall, 0.08)]))
  const x = width * random.between(0.6, 0.85)
  const y = height * random.between(0.16, 0.3)
  canvas.circle(x, y, height * 0.6, canvas.glow('#fff6dd', 0.7))
  const wood = random.pick(['#8c5a45', '#a8714f', '#6b4a4a'])
  canvas.rect(
    0,
    floor,
    width,
    height - floor,
    canvas.gradient([lighter(wood, 0.22), darker(wood, 0.2)]),
  )
  canvas.rect(0, floor - height * 0.005, width, height * 0.012, lighter(wood, 0.4))
}

const tea: Draws = canvas => {
  room(canvas, canvas.random.pick(['#8fc1b5', '#f0c9a0', '#b9c6e0']))
  canvas.centred(() => {
    for (const x of [470, 530])
      canvas.stroke(`M${x} 250 q-34 -50 0 -95 q34 -45 0 -90`, '#ffffff', 16, 'opacity=".35"')
    canvas.ellipse(500, 842, 200, 26, '#1a1026', 'opacity=".3"')
    canvas.path('M362 300 H638 L600 820 Q500 850 400 820 Z', '#ffffff', 'opacity=".35"')
    canvas.path(
      'M374 400 H626 L594 806 Q500 832 406 806 Z',
      canvas.gradient(['#e0b04a', '#b5782a']),
    )
    // Half of the tea's top width, 626 - 374, is 126, so this ellipse turns the flat top edge into
    // a round surface.
    canvas.ellipse(500, 400, 126, 18, '#f0cf7a')
    for (const [x, turn] of [
      [440, -30],
      [490, 8],
      [545, 34],
    ]) {
      canvas.group(`transform="rotate(${turn} ${x} 390)"`, () => {
        canvas.path(
          `M${x} 420 C${x - 52} 350 ${x - 26} 270 ${x} 236 C${x + 26} 270 ${x + 52} 350 ${x} 420 Z`,
          canvas.gradient(['#6fae4f', '#35733c']),
        )
        canvas.stroke(`M${x} 410 V260`, '#a9d68a', 5)
      })
    }
    canvas.stroke('M356 560 Q500 590 620 560 M366 600 Q500 630 614 600', '#d9a441', 10)
    canvas.stroke('M400 330 L424 790', '#ffffff', 14, 'opacity=".5"')
  })
}

const soup: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    plate(canvas, canvas.random.pick(GLAZES), 360)
    canvas.circle(500, 500, 262, canvas.gradient(['#e08a3c', '#b5512a'], 60))
    // A reach of 215 plus a radius of 18 makes 233, inside the soup's 262.
    scatter(canvas, 22, 215, (x, y) =>
      canvas.circle(x, y, 18, canvas.random.pick(['#f0d9a0', '#d9b070', '#8f3a24'])),
    )
    herbs(canvas, 215, 30)
    canvas.path(
      'M380 430 Q500 360 600 440',
      'none',
      'stroke="#ffe0b0" stroke-width="16" stroke-linecap="round" opacity=".5"',
    )
    lemon(canvas, 850, 240, 76)
    // The x serves as the angle too, which turns each one differently without using chance.
    for (const [x, y] of [
      [150, 780],
      [226, 840],
      [130, 870],
    ])
      canvas.ellipse(
        x,
        y,
        52,
        30,
        canvas.gradient(['#8a4a2c', '#4f2620']),
        `transform="rotate(${x} ${x} ${y})"`,
      )
  })
}

function loaf(canvas: Canvas, x: number, y: number, size: number) {
  canvas.circle(x + 8, y + 16, size, '#1a1026', 'opacity=".26"')
  canvas.circle(x, y, size, canvas.gradient(['#e9b36a', '#b8743a'], 60))
  canvas.circle(
    x - size * 0.08,
    y - size * 0.1,
    size * 0.78,
    canvas.gradient(['#f4d09a', '#d9985a'], 60),
  )
  // Cuts three scores around the middle; with a size of 200 they lie 68 apart and run 160 down.
  for (let index = -1; index < 2; index++) {
    const at = x + index * size * 0.34
    canvas.stroke(
      `M${at} ${y - size * 0.4} q${size * 0.1} ${size * 0.4} 0 ${size * 0.8}`,
      '#fbe9c8',
      size * 0.07,
    )
  }
}

const bread: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    for (const [x, y, size] of [
      [345, 380, 215],
      [675, 440, 195],
      [470, 715, 200],
    ])
      loaf(canvas, x, y, size)
    scatter(canvas, 50, 450, (x, y) =>
      canvas.circle(x, y, canvas.random.between(2, 6), '#fdf3df', 'opacity=".8"'),
    )
  })
}

const msemen: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    plate(canvas, '#2f6fb3', 385)
    for (let index = 0; index < 5; index++) {
      const turn = canvas.random.between(-14, 14)
      // Raises each sheet by 15 over the last. Its shadow sits 14 lower than the sheet and falls
      // on the one beneath, which keeps the layers apart to the eye.
      const lift = index * 15
      canvas.group(`transform="rotate(${turn} 500 500)"`, () => {
        canvas.rect(290, 304 - lift, 420, 420, '#7a3f1e', 'opacity=".3" rx="34"')
        canvas.rect(
          290,
          290 - lift,
          420,
          420,
          canvas.gradient(['#f4cf8a', '#d99a4e'], 50),
          'rx="34"',
        )
      })
    }
    // The top sheet is raised by 60, so the spots move up by 60 as well. A reach of 170 keeps
    // their centres within its half side of 210.
    scatter(canvas, 26, 170, (x, y) =>
      canvas.ellipse(x, y - 60, canvas.random.between(10, 30), 14, '#a8622c', 'opacity=".5"'),
    )
    canvas.path(
      'M430 360 Q500 300 590 380 Q640 450 560 480 Q470 500 440 440 Z',
      '#f0a52f',
      'opacity=".85"',
    )
  })
}

const pastry: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    plate(canvas, canvas.random.pick(['#2f6fb3', '#3f8f8a']), 390)
    for (let index = 0; index < 7; index++) {
      // In degrees for the SVG transform, unlike the radians that Math.cos needs below. Seven
      // pieces stand about 51.4 apart and share one path, drawn at the top of the plate.
      const angle = (index / 7) * 360
      canvas.group(`transform="rotate(${angle} 500 500)"`, () => {
        canvas.path(
          'M390 300 C420 210 580 210 610 300 C570 272 430 272 390 300 Z',
          '#8a4a2c',
          'opacity=".25" transform="translate(6 14)"',
        )
        canvas.path(
          'M380 306 C410 196 590 196 620 306 C570 270 430 270 380 306 Z',
          canvas.gradient(['#fdeccb', '#dba05c']),
        )
        for (const x of [450, 500, 550]) canvas.circle(x, 244, 6, '#ffffff')
      })
    }
    for (let index = 0; index < 6; index++) {
      const angle = (index / 6) * Math.PI * 2
      canvas.circle(500 + Math.cos(angle) * 62, 500 + Math.sin(angle) * 62, 40, '#8fbf6a')
    }
    canvas.circle(500, 500, 44, '#e0a13a')
  })
}

const oranges: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    plate(canvas, canvas.random.pick(['#2f6fb3', '#3f8f8a']), 385)
    // The outer ring goes first so that the inner one overlaps it. 205 + 88 = 293 stays inside the
    // plate's well of about 300.
    for (const [count, reach, size] of [
      [9, 205, 88],
      [4, 84, 84],
    ]) {
      for (let index = 0; index < count; index++) {
        const angle = (index / count) * Math.PI * 2
        const x = 500 + Math.cos(angle) * reach
        const y = 500 + Math.sin(angle) * reach
        canvas.circle(x + 4, y + 8, size, '#5a2a10', 'opacity=".25"')
        canvas.circle(x, y, size, '#f08a24')
        canvas.circle(x, y, size * 0.86, '#ffc46b')
        for (let part = 0; part < 9; part++) {
          const turn = (part / 9) * Math.PI * 2
          canvas.stroke(
            `M${x} ${y} L${x + Math.cos(turn) * size * 0.8} ${y + Math.sin(turn) * size * 0.8}`,
            '#f6a13c',
            7,
          )
        }
      }
    }
    scatter(canvas, 70, 260, (x, y) => canvas.circle(x, y, 4, '#8a4a2c'))
    herbs(canvas, 120, 8)
  })
}

const focaccia: Draws = canvas => {
  table(canvas)
  canvas.centred(() => {
    canvas.rect(134, 214, 760, 620, '#1a1026', 'opacity=".3" rx="60"')
    canvas.rect(120, 190, 760, 620, '#5b4a55', 'rx="56"')
    canvas.rect(150, 220, 700, 560, canvas.gradient(['#f2c277', '#cf8c44'], 60), 'rx="46"')
    // Twenty hollows in a grid of 132. A shift of up to 14 each way still leaves ovals 68 wide at
    // least 36 apart in a row.
    for (let row = 0; row < 4; row++) {
      for (let column = 0; column < 5; column++) {
        const x = 235 + column * 132 + canvas.random.between(-14, 14)
        const y = 300 + row * 132 + canvas.random.between(-14, 14)
        canvas.ellipse(x, y, 34, 26, '#a8662c', 'opacity=".6"')
        // Smaller and moved down, so the dark oval stays visible as a crescent along the top, like
        // shade in a hollow.
        canvas.ellipse(x + 3, y + 6, 26, 17, '#f6d99a')
      }
    }
    herbs(canvas, 290, 40)
    scatter(canvas, 60, 310, (x, y) => canvas.rect(x, y, 8, 8, '#ffffff'))
  })
}

/**
 * A dish is reached only through this record: its key is the scene word of a name, and draw tries
 * it before wares, places and landscapes.
 */
export const DISHES: Record<string, Draws> = {
  sardines,
  tagine,
  tea,
  soup,
  bread,
  msemen,
  pastry,
  oranges,
  focaccia,
}
