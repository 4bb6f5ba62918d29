/*
 * Adds a group of developer rows to the settings: switching to another deployment, two mode
 * toggles and links to internal screens. Pressing the deployment row opens a prompt, which checks
 * the typed channel and hands it back to be applied. The hook for updates supplies both the state
 * shown in the rows and the actions they run.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Prompt from '@/components/Prompt'
import {SettingsGroup, SettingsRow, SettingsToggleRow} from '@/components/settings/settings-kit'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {useDemoMode} from '@/state/notifications/badges/demo-mode'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {canOpen} from '@/state/shell/routes/v1'
import {useApplyPullRequestOTAUpdate} from '@/state/shell/updates/hooks'
import {isPullRequest} from '@/state/shell/updates/update'
import {useDevMode} from '@/storage/dev-mode'

/**
 * `as const` keeps the route names as literal types, which lets canOpen and navigate check them. A
 * page that canOpen refuses gets no row.
 */
const PAGES = [
  ['RouteList', 'Every screen'],
  ['Gallery', 'Design system'],
  ['DebugMod', 'Moderation sandbox'],
] as const

/**
 * Used for both the row and the title of the prompt it opens, so they stay alike.
 */
const TRY = 'Try a deployment'
const WHICH = 'Which channel? That of a pull request begins with “pull-request”.'

/** For those who build the app, in their own builds. They read English: nothing here is translated. */
export function DevOptions() {
  const navigation = useNavigationDeduped()
  const [devMode, setDevMode] = useDevMode()
  const [demoMode, setDemoMode] = useDemoMode()
  const channel = Prompt.usePromptControl()
  const update = useApplyPullRequestOTAUpdate()
  const {isCurrentlyRunningPullRequestDeployment: isTrying, currentChannel} = update
  // The channel's name and the way back to the built-in script show only while a pull request
  // deployment is running. The prompt then starts with that channel, and otherwise with
  // "pull-request-", so that only the rest has to be typed.
  return (
    <>
      <SettingsGroup title="For developers">
        <SettingsRow
          testID="applyChannel"
          title={TRY}
          value={isTrying ? currentChannel : undefined}
          onPress={channel.open}
        />
        {isTrying && (
          <SettingsRow
            title="Back to the built-in script"
            onPress={() => void update.revertToEmbedded()}
          />
        )}
        <SettingsToggleRow title="Developer mode" value={devMode} onChange={setDevMode} />
        <SettingsToggleRow title="Demo mode" value={demoMode} onChange={setDemoMode} />
        {PAGES.filter(([page]) => canOpen(page)).map(([page, title]) => (
          <SettingsRow key={page} title={title} onPress={() => navigation.navigate(page)} />
        ))}
      </SettingsGroup>
      <Prompt.Outer control={channel}>
        <ChannelPrompt
          channel={isTrying && currentChannel ? currentChannel : 'pull-request-'}
          onApply={name =>
            channel.close(() => {
              // Runs as the callback given to `close`, not beside it. A rejected update ends in a
              // toast instead of an unhandled rejection.
              update.tryApplyUpdate(name).catch(error => Toast.showError(error))
            })
          }
        />
      </Prompt.Outer>
    </>
  )
}

interface PromptProps {
  channel: string
  onApply: (channel: string) => void
}

function ChannelPrompt({channel, onApply}: PromptProps) {
  // The channel passed in is only the first value of the field; a later change of that prop does
  // not overwrite what was typed.
  const [text, setText] = useState(channel)
  // The trimmed name is both what is checked and what is applied, so a space pasted at the end
  // does no harm. Apply stays disabled until isPullRequest accepts it.
  const name = text.trim()
  return (
    <>
      <Prompt.Content>
        <Prompt.TitleText>{TRY}</Prompt.TitleText>
        <Prompt.DescriptionText>{WHICH}</Prompt.DescriptionText>
        <TextField.Root>
          <TextField.Input
            testID="channelInput"
            label="Channel"
            autoCapitalize="none"
            autoCorrect={false}
            value={text}
            onChangeText={setText}
          />
        </TextField.Root>
      </Prompt.Content>
      <Prompt.Actions>
        <Button
          label="Apply"
          color="primary"
          size="large"
          style={a.mt_md}
          disabled={!isPullRequest(name)}
          onPress={() => onApply(name)}
        >
          <ButtonText>Apply</ButtonText>
        </Button>
        <Prompt.Cancel />
      </Prompt.Actions>
    </>
  )
}
