import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test} from 'vitest'
import {ACCENT_RAMP, themes} from '@/components/theme'
import {contrast, over} from '@/components/theme/testing'
import {CardTitle, MetricGrid} from './cards'
import {formatMetric} from './format'
import {emblemStyle, getCardShellConfig} from './kinds'
import {InsightCardShape, PipelineCardShape} from './shapes'
import {ACCENT, accentBadge, cardBg, surfaceColors} from './tokens'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})
const show = (view: ReactNode) => render(<I18nProvider i18n={i18n}>{view}</I18nProvider>)
const nothing = () => {}

test.each<[number, string | undefined, string | undefined, string]>([
  [9999, undefined, undefined, '9,999'],
  [9999.6, undefined, undefined, '10,000'],
  [10_000, undefined, undefined, '10.0K'],
  [999_999.96, undefined, undefined, '1000.0K'],
  [1_250_000, undefined, undefined, '1.3M'],
  [-25_000, undefined, undefined, '-25,000'],
  [1234, 'currency', undefined, '1,234 USD'],
  [1234.567, 'currency', 'MAD', '1,234.57 MAD'],
  [12_345, 'currency', 'MAD', '12.3K MAD'],
  [12.34, 'percent', undefined, '+12.3%'],
  [0.25, 'percent', undefined, '+0.3%'],
  [0, 'percent', undefined, '+0.0%'],
  [-4, 'percent', undefined, '-4.0%'],
])('%d as %s in %s reads %4$s', (value, format, currency, text) => {
  expect(formatMetric(value, format, currency)).toBe(text)
})

test.each([themes.light, themes.dim, themes.dark])('accents can be read in $name', theme => {
  const grounds = [cardBg(theme), surfaceColors(theme).bgSecondary, theme.atoms.bg.backgroundColor]
  const faint = Object.entries(ACCENT).flatMap(([name, accent]) => {
    const {text, bg} = accentBadge(accent, theme)
    return grounds
      .flatMap(ground => [ground, over(bg, ground)])
      .filter(ground => !(contrast(text, ground) >= 4.5))
      .map(ground => `${name} on ${ground}`)
  })
  expect(faint).toEqual([])
  expect(contrast('#FFFFFF', ACCENT_RAMP.primary_600)).toBeGreaterThan(4.5)
})

test('a kind that nobody knows has a plain frame, and a tone none has no emblem', () => {
  expect(getCardShellConfig('dispute-alert').accentColor).toBe(ACCENT.red.base)
  const plain = {accentColor: null, showBorder: true, useSurfaceBg: false}
  expect([getCardShellConfig('weather'), getCardShellConfig('constructor')]).toEqual([plain, plain])
  expect(emblemStyle('loud', themes.dim)).toBeUndefined()
})

test('nothing waits is said, too; what has nothing to say is left out', () => {
  show(
    <>
      <CardTitle title="Orders" badge={0} isRTL={false} />
      <MetricGrid
        metrics={[
          {label: 'Views', value: '12', change: null, sub: 'this week'},
          {label: 'Likes', value: '3', change: '', sub: 'hidden'},
        ]}
        isRTL={false}
      />
      <InsightCardShape bodyText="Post on Thursday" buttonLabel="Write it" isRTL={false} />
      <InsightCardShape bodyText="Or on Friday" onButtonPress={nothing} isRTL={false} />
    </>,
  )
  for (const text of ['0', 'this week']) expect(screen.getByText(text)).toBeTruthy()
  expect(screen.queryByText('hidden')).toBeNull()
  expect(screen.queryByRole('button')).toBeNull()
})

test('a pipeline has a sign between two stages, and none after the last', () => {
  const stages = ['a', 'b', 'c'].map(label => ({label, count: 1, color: '#2563EB'}))
  show(<PipelineCardShape stages={stages} isRTL={false} />)
  expect(screen.getAllByText('›')).toHaveLength(2)
})
