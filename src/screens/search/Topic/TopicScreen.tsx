/*
 * Shows the posts of one topic under two tabs, which are the same component with a different
 * `sort`. The topic goes to the tabs as the route carries it, and they read it themselves; the
 * title and the shared link use `name`, which `readTopic` makes from the same value.
 */
import {useLingui} from '@lingui/react/macro'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import * as Layout from '@/components/Layout'
import {TabbedPages} from '@/components/Pager/TabbedPages'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareUrl} from '@/lib/links/share'
import {readTopic} from '@/lib/search/topic'
import {enforceLen, inAddress} from '@/lib/strings/text'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {TopicScreenTab} from './TopicScreenTab'

/**
 * Limits the title alone: the link and the tabs get the topic uncut.
 */
const LONGEST = 40

/** Posts of the network about a topic. */
export default function TopicScreen({route}: ScreenProps<'Topic'>) {
  const {t} = useLingui()
  // Read without a fallback, so the route has to be opened with its params.
  const {topic} = route.params
  const name = readTopic(topic)
  useWholeShell()
  // The name goes into the path through `inAddress`, and as plain text in the second argument.
  const share = () => void shareUrl(`https://${WEB_HOST}/topic/${inAddress(name)}`, name)
  return (
    <Layout.Screen testID="topicScreen">
      <Layout.ViewHeader
        title={enforceLen(name, LONGEST, true)}
        renderButton={() => (
          <Button
            label={t`Share this topic`}
            size="small"
            variant="ghost"
            color="secondary"
            shape="round"
            onPress={share}
          >
            <ButtonIcon icon={Share} size="lg" />
          </Button>
        )}
      />
      <TabbedPages
        pages={[
          {
            title: t`Top`,
            // `list` comes from `TabbedPages` and has to be passed on as the ref in each tab, or
            // the pages lose their hold on the list.
            render: ({active, list}) => (
              <TopicScreenTab topic={topic} sort="top" active={active} ref={list} />
            ),
          },
          {
            title: t`Latest`,
            render: ({active, list}) => (
              <TopicScreenTab topic={topic} sort="latest" active={active} ref={list} />
            ),
          },
        ]}
      />
    </Layout.Screen>
  )
}
