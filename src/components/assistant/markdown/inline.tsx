import {Text, UITextView} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {parseSpans, type Span} from '@/lib/assistant/markdown/spans'
import {MONO, themeColors} from '../tokens'

interface Colors {
  color: string
  code: string
  codeGround: string
}

/** A run of text with its bold, italic, code and links. What a link leads to is not shown. */
export const renderInline = (text: string, color: string, code: string, codeGround: string) =>
  parseSpans(text).map(span => (
    <Inline key={span.key} span={span} colors={{color, code, codeGround}} />
  ))

function Inline({span: {kind, text}, colors}: {span: Span; colors: Colors}) {
  const {link} = themeColors(useTheme())
  const {color, code, codeGround} = colors
  if (kind === 'code') {
    const style = {fontFamily: MONO, fontSize: 13, color: code, backgroundColor: codeGround}
    // The app's own texts would set it in their own face.
    return <UITextView style={[style, {borderRadius: 3}]}>{text}</UITextView>
  }
  const ink = {color: kind === 'link' ? link : color}
  return (
    <Text
      emoji
      style={[
        ink,
        kind === 'bold' && a.font_bold,
        kind === 'italic' && a.italic,
        kind === 'link' && a.underline,
      ]}
    >
      {text}
    </Text>
  )
}
