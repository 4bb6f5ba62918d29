import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {Agent} from '@/atproto/agent'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {EditBig_Stroke2_Corner0_Rounded as EditBig} from '@/components/icons/EditBig'
import {useReading} from '@/components/kit/reading'
import {atoms as a, tokens, useLayoutBreakpoints} from '@/components/theme'
import {isInvalidHandle} from '@/lib/strings/handles'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useAgent, useSession} from '@/state/session'
import {useCurrentRoute} from './current-route'

/** Whom a post begins with that is written from somebody's profile: nobody, or the handle. */
export async function findMention(
  {name, params}: {name: string; params?: {name?: string}},
  own: string | undefined,
  agent: Agent,
): Promise<string | undefined> {
  let handle = name === 'Profile' ? params?.name : undefined
  if (handle?.startsWith('did:')) {
    const found = agent.getProfile({actor: handle}).then(({data}) => data.handle)
    handle = await found.catch(() => undefined)
  }
  return !handle || handle === own || isInvalidHandle(handle) ? undefined : handle
}

export function ComposeBtn() {
  const {t} = useLingui()
  const reading = useReading()
  const agent = useAgent()
  const own = useSession().currentAccount?.handle
  const route = useCurrentRoute()
  const {leftNavMinimal} = useLayoutBreakpoints()
  const {openComposer} = useOpenComposer()
  const [isSearching, setSearching] = useState(false)
  const onPress = async () => {
    setSearching(true)
    const mention = await findMention(route, own, agent)
    setSearching(false)
    openComposer({mention, logContext: 'Fab'})
  }
  const look = {
    disabled: isSearching,
    size: 'large',
    variant: 'solid',
    color: 'primary',
    onPress,
  } as const
  if (leftNavMinimal) {
    return (
      <View style={a.pt_lg}>
        <Button {...look} label={t`Write a post`} shape="round">
          <ButtonIcon icon={EditBig} size="lg" />
        </Button>
      </View>
    )
  }
  return (
    <View style={[reading.row, reading.paddingStart(tokens.space.md), a.pt_xl]}>
      <Button {...look} label={t`New post`} style={a.rounded_full}>
        <ButtonIcon icon={EditBig} position="left" />
        <ButtonText>{t`New post`}</ButtonText>
      </Button>
    </View>
  )
}
