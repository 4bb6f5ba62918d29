import {ThemeProvider} from '@/components/theme'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {StoryViewer} from './StoryViewer'

/** Black in every theme: the pictures bring the light. */
export const StoryViewerScreen = ({route}: ScreenProps<'StoryViewer'>) => (
  <ThemeProvider theme="dark">
    <StoryViewer {...route.params} />
  </ThemeProvider>
)
