import {lazy, Suspense} from 'react'
import * as Layout from '@/components/Layout'
import {useTheme} from '@/components/theme'
import type {ScreenProps} from '@/state/shell/navigation/params'

const Storybook = lazy(() => import('./Storybook'))

const TITLE = 'Storybook'

/** The design system's pieces on one page, for those who build with them. In internal builds. */
export function StorybookScreen({route}: ScreenProps<'Gallery'>) {
  const {atoms} = useTheme()
  return (
    <Layout.Screen testID="storybookScreen" style={atoms.bg}>
      <Layout.ViewHeader title={TITLE} />
      <Layout.Content keyboardShouldPersistTaps="handled">
        <Suspense fallback={null}>
          <Storybook part={route.params?.part} />
        </Suspense>
      </Layout.Content>
    </Layout.Screen>
  )
}
