import type {Canvas} from './canvas'
import {darker, HOURS, type Hour, lighter, mix, NAMED} from './colour'
import {sky, stars, sun} from './land'

type Draws = (canvas: Canvas, hour: Hour, colour: string) => void

/** The horseshoe of old doors and windows, standing on its foot. */
function arch(x: number, foot: number, wide: number, tall: number) {
  const half = wide / 2
  const shoulder = foot - tall + half * 1.15
  return `M${x - half} ${foot} V${shoulder} C${x - half * 1.14} ${foot - tall + half * 0.3} ${x - half * 0.5} ${foot - tall} ${x} ${foot - tall} C${x + half * 0.5} ${foot - tall} ${x + half * 1.14} ${foot - tall + half * 0.3} ${x + half} ${shoulder} V${foot} Z`
}

function tiles(canvas: Canvas, x: number, y: number, columns: number, rows: number, size: number) {
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const left = x + column * size
      const top = y + row * size
      canvas.rect(left, top, size, size, (row + column) % 2 ? '#efe6d2' : '#2f6fb3')
      const cx = left + size / 2
      const cy = top + size / 2
      const half = size * 0.32
      canvas.path(
        `M${cx} ${cy - half} L${cx + half} ${cy} L${cx} ${cy + half} L${cx - half} ${cy} Z`,
        (row + column) % 2 ? '#3f8f8a' : '#f0c53a',
      )
    }
  }
}

function plant(canvas: Canvas, x: number, foot: number, size: number) {
  for (let index = 0; index < 9; index++) {
    const turn = -70 + index * 17.5
    canvas.path(
      `M${x} ${foot - size * 0.55} q${-size * 0.14} ${-size * 0.5} 0 ${-size} q${size * 0.14} ${size * 0.5} 0 ${size} Z`,
      index % 2 ? '#4f8f52' : '#35733c',
      `transform="rotate(${turn} ${x} ${foot - size * 0.55})"`,
    )
  }
  canvas.path(
    `M${x - size * 0.34} ${foot - size * 0.6} H${x + size * 0.34} L${x + size * 0.24} ${foot} H${x - size * 0.24} Z`,
    canvas.gradient(['#d9805a', '#a5492f']),
  )
}

const door: Draws = (canvas, _hour, colour) => {
  const {width, height} = canvas
  const wall = mix('#f4e9d8', canvas.random.pick(['#e9c9a6', '#bcd6e6', '#f0b79a']), 0.5)
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.25), darker(wall, 0.08)], 70))
  canvas.rect(0, height * 0.9, width, height * 0.1, '#a88a78')
  canvas.centred(() => {
    tiles(canvas, 90, 800, 14, 2, 58.6)
    canvas.path(arch(500, 916, 560, 880), '#f6eee2')
    canvas.path(arch(500, 916, 500, 820), darker(colour, 0.35))
    canvas.path(
      arch(500, 916, 456, 780),
      canvas.gradient([lighter(colour, 0.22), colour, darker(colour, 0.18)], 20),
    )
    canvas.stroke('M500 150 V916', darker(colour, 0.45), 9)
    for (let row = 0; row < 7; row++) {
      for (const x of [316, 380, 444, 556, 620, 684])
        canvas.circle(x, 330 + row * 84, 10, '#f0cf7a')
    }
    canvas.circle(462, 590, 25, 'none', 'stroke="#f0cf7a" stroke-width="11"')
    canvas.circle(538, 590, 25, 'none', 'stroke="#f0cf7a" stroke-width="11"')
    if (canvas.random.next() < 0.6) plant(canvas, 860, 930, 230)
    else chair(canvas, 850, 930)
  })
}

function chair(canvas: Canvas, x: number, foot: number) {
  canvas.stroke(
    `M${x - 66} ${foot} V${foot - 330} M${x + 66} ${foot} V${foot - 330} M${x - 66} ${foot - 290} H${x + 66} M${x - 66} ${foot - 230} H${x + 66}`,
    '#2f6f78',
    17,
  )
  canvas.rect(x - 80, foot - 158, 160, 24, '#e0a13a', 'rx="10"')
}

const garden: Draws = (canvas, hour) => {
  const {width, height} = canvas
  sky(canvas, hour)
  const wall = mix('#e9a07a', hour.near, 0.14)
  canvas.rect(0, height * 0.2, width, height * 0.6, canvas.gradient([lighter(wall, 0.24), wall]))
  for (let index = 0; index < 3; index++) {
    const x = width * (0.17 + index * 0.33)
    canvas.path(arch(x, height * 0.78, width * 0.22, height * 0.46), '#f6e6d2')
    canvas.path(
      arch(x, height * 0.78, width * 0.18, height * 0.41),
      canvas.gradient([darker(wall, 0.6), darker(wall, 0.35)]),
    )
  }
  const size = width / 18
  tiles(canvas, 0, height * 0.78, 18, Math.ceil((height * 0.22) / size), size)
  canvas.rect(0, height * 0.78, width, height * 0.22, '#f4e2c9', 'opacity=".35"')
  canvas.centred(() => {
    canvas.path(
      'M470 880 C480 700 430 640 400 560 M500 880 C510 700 570 640 610 540',
      'none',
      'stroke="#6b4a3a" stroke-width="38" stroke-linecap="round"',
    )
    for (let index = 0; index < 34; index++) {
      const angle = canvas.random.next() * Math.PI * 2
      const reach = Math.sqrt(canvas.random.next())
      const x = 500 + Math.cos(angle) * 270 * reach
      const y = 430 + Math.sin(angle) * 160 * reach
      canvas.circle(
        x,
        y,
        canvas.random.between(48, 88),
        canvas.random.pick(['#6f8f5a', '#8aa86c', '#557a4c']),
      )
    }
    canvas.ellipse(500, 900, 190, 40, '#2f6fb3')
    canvas.ellipse(500, 890, 164, 30, '#a9dce6')
  })
  plant(canvas, width * 0.08, height * 0.97, height * 0.22)
  plant(canvas, width * 0.93, height * 0.97, height * 0.22)
}

const interior: Draws = (canvas, hour, colour) => {
  const {width, height} = canvas
  const wall = canvas.random.pick(['#f0dcc4', '#dfe6df', '#f2cdb8'])
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(wall, 0.2), darker(wall, 0.1)], 40))
  canvas.rect(0, height * 0.76, width, height * 0.24, canvas.gradient(['#b98a68', '#8f6450']))
  canvas.centred(() => {
    const view = arch(330, 610, 330, 500)
    canvas.path(arch(330, 620, 380, 545), lighter(wall, 0.5))
    canvas.inside(view, () => {
      canvas.rect(100, 60, 480, 600, canvas.gradient(hour.sky))
      canvas.circle(390, 300, 52, hour.sun)
      canvas.path('M100 470 Q250 400 360 460 T600 440 V660 H100 Z', mix(hour.far, hour.near, 0.4))
      canvas.path('M100 540 Q280 480 600 550 V660 H100 Z', hour.near)
    })
    canvas.path('M170 620 L490 620 L760 980 H330 Z', hour.sun, 'opacity=".22"')
    canvas.rect(
      520,
      600,
      440,
      190,
      canvas.gradient([lighter(colour, 0.2), darker(colour, 0.14)]),
      'rx="34"',
    )
    canvas.rect(
      500,
      690,
      480,
      120,
      canvas.gradient([lighter(colour, 0.1), darker(colour, 0.24)]),
      'rx="30"',
    )
    for (const [x, paint] of [
      [560, '#f0c53a'],
      [680, '#f6eee2'],
      [820, '#c24a35'],
    ] as const) {
      canvas.rect(
        x,
        600,
        110,
        104,
        paint,
        `rx="22" transform="rotate(${canvas.random.between(-9, 9)} ${x + 55} 650)"`,
      )
    }
    canvas.stroke('M740 -300 V150', '#5b4a55', 6)
    canvas.circle(740, 240, 230, canvas.glow('#ffd98a', 0.6))
    canvas.path('M650 250 C660 140 820 140 830 250 Z', '#c97a3c')
    canvas.ellipse(520, 900, 330, 46, '#c24a35')
    canvas.ellipse(520, 898, 280, 34, '#f4e8d2')
    canvas.ellipse(520, 896, 220, 24, '#c24a35')
  })
  plant(canvas, width * 0.06, height * 0.9, height * 0.3)
}

const kitchen: Draws = (canvas, hour) => {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient(['#f6ead6', '#e9cfae']))
  const size = width / 16
  tiles(canvas, 0, height * 0.5, 16, Math.ceil((height * 0.2) / size), size)
  canvas.rect(0, height * 0.7, width, height * 0.05, '#f6f1e6')
  canvas.rect(0, height * 0.75, width, height * 0.25, canvas.gradient(['#2f7a7a', '#1f5560']))
  const x = width * 0.62
  const top = height * 0.08
  const wide = width * 0.26
  const tall = height * 0.34
  canvas.rect(x - 12, top - 12, wide + 24, tall + 24, '#ffffff')
  canvas.rect(x, top, wide, tall, canvas.gradient(hour.sky))
  canvas.circle(x + wide * 0.7, top + tall * 0.4, tall * 0.14, hour.sun)
  canvas.stroke(`M${x + wide / 2} ${top} v${tall} M${x} ${top + tall / 2} h${wide}`, '#ffffff', 8)
  canvas.rect(width * 0.06, height * 0.3, width * 0.46, height * 0.022, '#8a5632')
  const jars = ['#c24a35', '#e0a13a', '#6d8f4e', '#f0c53a', '#8a4a2c', '#7a3f66']
  jars.forEach((colour, index) => {
    const jarX = width * (0.08 + index * 0.073)
    const high = height * (0.1 + (index % 3) * 0.025)
    canvas.rect(jarX, height * 0.3 - high, width * 0.055, high, colour, `rx="${width * 0.01}"`)
    canvas.rect(
      jarX,
      height * 0.3 - high,
      width * 0.055,
      high * 0.2,
      '#f6eee2',
      `rx="${width * 0.006}"`,
    )
  })
  for (const [at, colour, scale] of [
    [0.2, '#c97a3c', 1],
    [0.44, '#37415e', 0.8],
  ] as const) {
    const cx = width * at
    const pot = height * 0.16 * scale
    for (const dx of [-0.2, 0.2])
      canvas.stroke(
        `M${cx + pot * dx} ${height * 0.7 - pot * 1.15} q${-pot * 0.16} ${-pot * 0.22} 0 ${-pot * 0.45}`,
        '#ffffff',
        pot * 0.07,
        'opacity=".6"',
      )
    canvas.path(
      `M${cx - pot * 0.8} ${height * 0.7 - pot} h${pot * 1.6} l${-pot * 0.12} ${pot} h${-pot * 1.36} Z`,
      canvas.gradient([lighter(colour, 0.3), darker(colour, 0.2)], 0),
    )
    canvas.ellipse(cx, height * 0.7 - pot, pot * 0.84, pot * 0.13, darker(colour, 0.3))
  }
  plant(canvas, width * 0.93, height * 0.71, height * 0.22)
}

const market: Draws = (canvas, hour) => {
  const {width, height, random} = canvas
  sky(canvas, hour)
  sun(canvas, hour, 0.5, 0.16)
  const count = Math.max(3, Math.round((width / height) * 3))
  const wide = width / count
  const cloths = ['#c24a35', '#2f6fb3', '#e0a13a', '#2f8a7a', '#7a3f66']
  canvas.rect(
    0,
    height * 0.3,
    width,
    height * 0.7,
    canvas.gradient([mix('#c98f6a', hour.near, 0.4), mix('#8f6450', hour.near, 0.2)]),
  )
  for (let index = 0; index < count; index++) {
    const x = index * wide
    const cloth = cloths[index % cloths.length]
    const top = height * (0.24 + (index % 2) * 0.04)
    canvas.rect(x + wide * 0.06, top, wide * 0.03, height * 0.6, '#6b4a3a')
    canvas.rect(x + wide * 0.91, top, wide * 0.03, height * 0.6, '#6b4a3a')
    for (let stripe = 0; stripe < 8; stripe++) {
      const left = x + (wide / 8) * stripe
      const step = wide / 8
      canvas.path(
        `M${left} ${top} h${step} v${height * 0.13} a${step / 2} ${step / 2} 0 0 1 ${-step} 0 Z`,
        stripe % 2 ? '#f6eee2' : cloth,
      )
    }
    const shelf = height * 0.66
    for (let heap = 0; heap < 4; heap++) {
      const cx = x + wide * (0.18 + heap * 0.215)
      const size = wide * 0.1
      const colour = random.pick(['#f08a24', '#f0c53a', '#c24a35', '#6d8f4e', '#8a4a2c', '#e0a13a'])
      canvas.path(
        `M${cx - size} ${shelf} Q${cx} ${shelf - size * 2.4} ${cx + size} ${shelf} Z`,
        canvas.gradient([lighter(colour, 0.28), darker(colour, 0.08)]),
      )
    }
    canvas.rect(x + wide * 0.04, shelf, wide * 0.92, height * 0.05, '#a8753e')
    canvas.rect(
      x + wide * 0.06,
      shelf + height * 0.05,
      wide * 0.88,
      height * 0.13,
      darker(cloth, 0.22),
    )
  }
  canvas.rect(0, height * 0.84, width, height * 0.16, mix('#b99a80', hour.near, 0.24))
}

const cat: Draws = canvas => {
  const {width, height} = canvas
  sky(canvas, HOURS.dusk)
  stars(canvas, 0.3)
  canvas.circle(width * 0.72, height * 0.3, Math.min(width, height) * 0.16, '#ffe9c0')
  canvas.centred(() => {
    canvas.path(
      'M-600 830 L500 640 L1600 830 V1400 H-600 Z',
      canvas.gradient(['#8f3f4a', '#4a2340']),
    )
    canvas.stroke('M610 650 C790 650 800 470 720 400', '#e8843a', 52)
    canvas.path(
      'M330 700 C330 520 390 430 490 430 C600 430 660 520 660 700 Q500 640 330 700 Z',
      canvas.gradient(['#f6a04f', '#d9702a']),
    )
    canvas.path('M330 250 L372 340 H300 Z M560 250 L596 340 H516 Z', '#e8843a')
    canvas.path(
      'M318 222 L400 300 H498 L576 222 L592 400 C592 480 530 520 450 520 C366 520 304 480 304 400 Z',
      '#f6a04f',
    )
    canvas.stroke('M372 392 q24 -26 48 0 M480 392 q24 -26 48 0', '#3a2030', 12)
    canvas.path('M434 430 h32 l-16 18 Z', '#d9506a')
    canvas.stroke('M450 450 q-18 28 -40 14 M450 450 q18 28 40 14', '#3a2030', 9)
    canvas.stroke(
      'M300 430 l-76 -14 M302 452 l-74 14 M598 430 l76 -14 M596 452 l74 14 M440 250 v44 M466 250 v44',
      '#c85f1f',
      8,
    )
  })
}

/** A child's drawing on a wall. */
const bigSun: Draws = canvas => {
  const {width, height, random} = canvas
  canvas.rect(0, 0, width, height, canvas.gradient(['#fbf5ea', '#ece0cc'], 60))
  canvas.centred(() => {
    for (let index = 0; index < 22; index++) {
      const angle = (index / 22) * Math.PI * 2 + random.between(-0.06, 0.06)
      const from = 300
      const to = random.between(390, 500)
      canvas.stroke(
        `M${500 + Math.cos(angle) * from} ${470 + Math.sin(angle) * from} L${500 + Math.cos(angle) * to} ${470 + Math.sin(angle) * to}`,
        random.pick(['#f0a52f', '#f0c53a', '#e8703a']),
        26,
      )
    }
    canvas.circle(500, 470, 250, '#f6c83a')
    for (let index = 0; index < 26; index++)
      canvas.stroke(
        `M${270 + index * 18} ${470 - Math.sqrt(Math.max(0, 52000 - (230 - index * 18) ** 2))} l${random.between(-20, 20)} ${random.between(120, 380)}`,
        '#f0a52f',
        9,
        'opacity=".4"',
      )
    canvas.circle(420, 430, 22, '#2b3a5e')
    canvas.circle(580, 430, 22, '#2b3a5e')
    canvas.stroke('M390 530 Q500 640 610 530', '#c24a35', 24)
    canvas.stroke(
      'M-400 930 q60 -70 120 0 t120 0 t120 0 t120 0 t120 0 t120 0 t120 0 t120 0 t120 0 t120 0 t120 0',
      '#2f6fb3',
      22,
    )
  })
}

export const PLACES: Record<string, Draws> = {
  door,
  garden,
  room: interior,
  kitchen,
  market,
  cat,
  sun: bigSun,
}

/** The sign of a shop: its scene in a round window, in a colour of its own. */
export function sign(canvas: Canvas, scene: () => void) {
  const {width, height} = canvas
  const colour = canvas.random.pick([NAMED.blue, NAMED.green, NAMED.red, '#7a3f66'])
  canvas.rect(0, 0, width, height, canvas.gradient([lighter(colour, 0.12), darker(colour, 0.2)]))
  const size = width * 0.36
  canvas.circle(width / 2, height / 2, size * 1.09, '#f6e6c9')
  const left = width / 2 - size
  const middle = height / 2
  canvas.inside(
    `M${left} ${middle} a${size} ${size} 0 1 0 ${size * 2} 0 a${size} ${size} 0 1 0 ${-size * 2} 0 Z`,
    scene,
  )
}

/** The mark of the own services. */
export function star(canvas: Canvas) {
  const {width, height} = canvas
  canvas.rect(0, 0, width, height, '#ffffff')
  canvas.centred(() => {
    const points = Array.from({length: 16}, (_, index) => {
      const angle = (index / 16) * Math.PI * 2
      const reach = index % 2 ? 300 : 370
      return `${500 + Math.cos(angle) * reach} ${500 + Math.sin(angle) * reach}`
    })
    const fill = canvas.gradient(['#4fe0d0', '#2f8af0', '#6a5af0', '#f0a878'], 50)
    canvas.path(
      `M${points.join(' L')} Z`,
      fill,
      `stroke="${fill}" stroke-width="60" stroke-linejoin="round"`,
    )
  })
}
