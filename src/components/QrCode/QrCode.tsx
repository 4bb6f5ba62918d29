import {useLingui} from '@lingui/react/macro'
import {type Ref, useImperativeHandle, useRef} from 'react'
import {useWindowDimensions, View} from 'react-native'
import Svg, {Defs, G, LinearGradient, Path, Rect, Stop, Text, TSpan} from 'react-native-svg'
import {MARK_PATH} from '@/components/star/star'
import {ACCENT_RAMP, resolveTextStyle, useAlf} from '@/components/theme'
import {hasArabicChars} from '@/locale/direction'
import {centredLine} from '@/platform/drawn-line'
import {Code} from './Code'
import {savePng} from './png-file'

export interface QrCodeHandle {
  /** Draws the card into a PNG file and gives its path. */
  capture: () => Promise<string>
}

interface Props {
  link: string
  /** What the link leads to, written above the code. */
  title?: string
  ref?: Ref<QrCodeHandle>
}

const WIDTH = 320
const HEIGHT = 424
const PLATE = 264
const SIDE = (WIDTH - PLATE) / 2
const TOP = 78
const PAD = 18
const MIDDLE = WIDTH / 2
/** What a small phone keeps free beside the card, and above and below it. */
const AROUND = {x: 40, y: 240}
/** Sharp enough to be printed. */
const PRINT = 3

/** White texts stand on every part of it. */
const GROUND = [ACCENT_RAMP.primary_600, ACCENT_RAMP.primary_800]

/** Long names are cut, and set smaller, so that they stay on the card's one line. */
function fitTitle(title: string) {
  const letters = [...title]
  const shown = letters.length > 32 ? `${letters.slice(0, 31).join('').trimEnd()}…` : title
  return {shown, fontSize: Math.min(24, Math.round(480 / Math.max(1, shown.length)))}
}

/** A card with the code of a link, to be shown, saved and sent. */
export function QrCode({link, title, ref}: Props) {
  const {t} = useLingui()
  const {fonts} = useAlf()
  const svg = useRef<Svg>(null)
  useImperativeHandle(ref, () => ({
    capture: () =>
      new Promise((resolve, reject) => {
        if (!svg.current) return reject(new Error('The code is not drawn yet'))
        const size = {width: WIDTH * PRINT, height: HEIGHT * PRINT}
        svg.current.toDataURL(base64 => savePng('qr-code', base64).then(resolve, reject), size)
      }),
  }))

  const window = useWindowDimensions()
  const scale = Math.min(1, (window.width - AROUND.x) / WIDTH, (window.height - AROUND.y) / HEIGHT)

  const {shown, fontSize} = fitTitle(title || t`Scan to open`)
  const bold = {fontWeight: '700'} as const
  const titleFace = resolveTextStyle(bold, fonts, hasArabicChars(shown)).fontFamily
  const nameFace = resolveTextStyle(bold, fonts).fontFamily
  return (
    <View accessible role="img" accessibilityLabel={t`QR code: ${shown}`}>
      <Svg
        ref={svg}
        width={WIDTH * scale}
        height={HEIGHT * scale}
        viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
      >
        <Defs>
          <LinearGradient id="qrGround" x1={0} y1={0} x2={1} y2={1}>
            {GROUND.map((color, offset) => (
              <Stop key={color} offset={offset} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width={WIDTH} height={HEIGHT} rx={28} fill="url(#qrGround)" />
        <Text
          textAnchor="middle"
          fontSize={fontSize}
          fontFamily={titleFace}
          fontWeight="700"
          fill="#FFFFFF"
        >
          <TSpan y={50} {...centredLine(MIDDLE, WIDTH)}>
            {shown}
          </TSpan>
        </Text>
        <Rect x={SIDE} y={TOP} width={PLATE} height={PLATE} rx={22} fill="#FFFFFF" />
        <Code link={link} x={SIDE + PAD} y={TOP + PAD} size={PLATE - 2 * PAD} />
        <G transform={`translate(${MIDDLE - 52} 366) scale(0.28)`}>
          <Path d={MARK_PATH} fill="#FFFFFF" />
        </G>
        <Text
          x={MIDDLE - 16}
          y={387}
          fontSize={20}
          fontFamily={nameFace}
          fontWeight="700"
          fill="#FFFFFF"
        >
          Mirvak
        </Text>
      </Svg>
    </View>
  )
}

/** The code alone, for a card that is drawn elsewhere. It must stand on white. */
export function QrCodeInner({link, size = 200}: {link: string; size?: number}) {
  const {t} = useLingui()
  return (
    <View accessible role="img" accessibilityLabel={t`QR code`}>
      <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
        <Code link={link} size={size} />
      </Svg>
    </View>
  )
}
