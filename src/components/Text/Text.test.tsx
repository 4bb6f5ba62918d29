/*
 * Checks the styles that `Text` ends up with in the page: colour, face, size and side. The texts
 * are rendered and looked up by their words, so each one within a test has to be different.
 */
import {render, screen} from '@testing-library/react'
import type {TextStyle} from 'react-native'
import {expect, test} from 'vitest'
import {atoms as a, ThemeProvider, themes} from '@/components/theme'
import {Span, Text} from './Text'

const styleOf = (text: string) => getComputedStyle(screen.getByText(text))
/**
 * Computed colours come as decimal numbers: "#102030" is cut at 1, 3 and 5 into 10, 20 and 30,
 * which gives "rgb(16, 32, 48)".
 */
const rgb = (hex: string) => {
  const [r, g, b] = [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16))
  return `rgb(${r}, ${g}, ${b})`
}

test('text without a colour reads on every theme', () => {
  for (const theme of [themes.light, themes.dark]) {
    render(
      <ThemeProvider theme={theme.name}>
        <Text>{theme.name}</Text>
      </ThemeProvider>,
    )
    expect(styleOf(theme.name).color).toBe(rgb(theme.atoms.text.color))
  }
})

test('a piece of a text takes the style around it and adds its own', () => {
  render(
    <Text style={[a.text_lg, a.font_bold, {color: '#102030'}]}>
      {'around '}
      <Span>plain</Span>
      <Span style={a.italic}>slanted</Span>
    </Text>,
  )
  // The weight is part of the face's name. "Inter-BoldItalic" therefore proves that the slanted
  // piece kept the bold of the text around it.
  const plain = styleOf('plain')
  expect(plain.fontFamily).toBe('Inter-Bold')
  expect(plain.fontSize).toBe('16px')
  expect(plain.color).toBe('rgb(16, 32, 48)')
  expect(styleOf('slanted').fontFamily).toBe('Inter-BoldItalic')
})

test('Arabic words are drawn by the Arabic face in any language of the app', () => {
  render(
    <>
      <Text>{['مساء', ' ', 'الخير']}</Text>
      <Text style={a.font_bold}>شاي</Text>
      <Text>128</Text>
    </>,
  )
  // The words come as three children and are judged together. Digits belong to no script, so "128"
  // follows the app's direction, here left to right.
  expect(styleOf('مساء الخير').fontFamily).toBe('Vazirmatn-Regular')
  expect(styleOf('شاي').fontFamily).toBe('Vazirmatn-Bold')
  expect(styleOf('128').fontFamily).toBe('Inter-Regular')
})

test('paragraphs that are read from different sides follow the first; others the app', () => {
  const sideOf = (text: string, style?: TextStyle) => {
    const {container} = render(<Text style={style}>{text}</Text>)
    return getComputedStyle(container.querySelector('[dir]')!).textAlign
  }
  // In the second case the number before the first letter doesn't count, and the side found wins
  // over `text_right`; centred text is left alone. In the last case the line of digits has no
  // side, so the paragraphs don't differ and the app's side holds.
  expect(sideOf('شاي ساخن\n\nThé chaud')).toBe('right')
  expect(sideOf('1. Thé chaud\nشاي ساخن', a.text_right)).toBe('left')
  expect(sideOf('شاي ساخن\nThé chaud', a.text_center)).toBe('center')
  expect(sideOf('شاي\n12:30\nساخن')).toBe('left')
})

// The sign is made of several code points with joiners. It is found by its words only if one
// element holds the whole run, so a split inside it would fail here.
test('emoji leave the text’s face, whole', () => {
  render(<Text emoji>tea 👩‍🍳🏽❤️ now</Text>)
  expect(styleOf('👩‍🍳🏽❤️').fontFamily).toBe('sans-serif')
})
