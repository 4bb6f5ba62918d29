/*
 * Lists the looks a store already has and the templates for new ones. The looks come from the
 * caller, while the templates are loaded here, so a failure there leaves the list of looks usable.
 * Activating goes through the caller's question about unsaved changes before anything is
 * published; installing a template goes ahead without it. Each of the two lists has its own busy
 * state.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {TemplateRows, ThemeRows} from '@/components/web-store/builder/LookRows'
import {isolated} from '@/lib/strings/text'
import type {Theme} from '@/lib/web-store/api/themes'
import {useTemplatesQuery} from '@/state/web-store/queries/themes'
import {useInstall} from '@/state/web-store/useInstall'
import {usePublish} from '@/state/web-store/usePublish'

interface Props {
  themes: readonly Theme[]
  /** Asks first where something on the page is not saved. */
  mayDrop: () => Promise<boolean>
  /**
   * Handed on to the publishing as `done`. It is left out where the page has nothing unsent to
   * drop.
   */
  onActivated?: () => void
}

/** The looks that the store can take, and what new ones are made from. */
export function Looks({themes, mayDrop, onActivated}: Props) {
  const {t} = useLingui()
  const activation = usePublish()
  const installation = useInstall()
  const templates = useTemplatesQuery()
  // A refusal ends here, before anything is published. The message is put together beforehand,
  // with the name of the chosen theme, and goes along with the request.
  const activate = async (theme: Theme) => {
    if (!(await mayDrop())) return
    const name = isolated(theme.name)
    const told = t`Your web store shows ${name} now`
    activation.publish({id: theme.id, told, done: onActivated})
  }
  return (
    <View style={a.gap_2xl}>
      <View style={a.gap_sm}>
        <Heading text={t`Your looks`} />
        <ThemeRows
          themes={themes}
          isBusy={activation.isBusy}
          onActivate={theme => void activate(theme)}
        />
      </View>
      <View style={a.gap_sm}>
        <Heading text={t`Templates`} />
        {templates.data ? (
          <TemplateRows
            templates={templates.data}
            themes={themes}
            isBusy={installation.isBusy}
            onInstall={installation.install}
          />
        ) : templates.isError && !templates.isFetching ? (
          <LoadError
            variant="row"
            sentence={t`The templates could not be loaded.`}
            onRetry={() => void templates.refetch()}
          />
        ) : (
          <Loading rows={2} leading="thumb" />
        )}
      </View>
    </View>
  )
}

const Heading = ({text}: {text: string}) => (
  <Text accessibilityRole="header" style={[a.text_lg, a.font_bold]}>
    {text}
  </Text>
)
