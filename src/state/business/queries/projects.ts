import {type QueryClient, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {createOwnSerial} from '@/lib/async/own-serial'
import {
  addConversationToProject,
  type CapabilitySwitch,
  choosePostsSite,
  deleteProject,
  getMyProject,
  getProject,
  getProjects,
  type Project,
  type ProjectChanges,
  recordSignal,
  type Signal,
  setVertical,
  stopPostsSite,
  toggleCapabilities,
  updateProject,
  type Vertical,
} from '@/lib/business/api/projects'
import {isKitchen} from '@/lib/business/kind'
import {postsSiteOf, withHidden} from '@/lib/business/posts-site'
import {kindOf} from '@/lib/errors/kinds'
import {getProjectStore} from '@/lib/shop/api/store'
import {leaveBusinessProject} from '@/state/business/business'
import {closeKitchen} from '@/state/food/with-restaurant'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {refresh, useCommerceQuery} from '@/state/trade/queries/hooks'
import {
  OF_A_PROJECT,
  RQKEY_MY_PROJECT,
  RQKEY_PROJECT,
  RQKEY_PROJECT_STORE,
  RQKEY_PROJECTS,
} from './keys'

const LIST = {queryKey: RQKEY_PROJECTS, queryFn: getProjects, staleTime: STALE.MINUTES.FIVE}

/** The account's businesses. */
export function useProjectsQuery(enabled = true) {
  const {hasSession} = useSession()
  return useQuery({...LIST, enabled: hasSession && enabled})
}

/** The one whose site shows the account's posts. */
export function usePostsSiteQuery(enabled = true) {
  const {hasSession} = useSession()
  return useQuery({...LIST, select: postsSiteOf, enabled: hasSession && enabled})
}

/** The one that the backend counts as current. Switched off, it still gives what is known. */
export const useMyProjectQuery = ({enabled = true} = {}) =>
  useCommerceQuery(RQKEY_MY_PROJECT, getMyProject, {
    staleTime: STALE.MINUTES.ONE,
    enabled,
    isOwn: true,
  })

/** Until its own answer is there, what the list knows of it. */
export function useProjectQuery(id = '') {
  const queryClient = useQueryClient()
  const {hasSession} = useSession()
  return useQuery({
    queryKey: RQKEY_PROJECT(id),
    queryFn: () => getProject(id),
    staleTime: STALE.MINUTES.ONE,
    enabled: hasSession && id !== '',
    placeholderData: () =>
      queryClient.getQueryData<Project[]>(RQKEY_PROJECTS)?.find(project => project.id === id),
  })
}

/** The store of a project, or null when it has none. */
export function useProjectStoreQuery(id = '', {enabled = true} = {}) {
  const did = useSession().currentAccount?.did ?? ''
  return useCommerceQuery(RQKEY_PROJECT_STORE(did, id), () => getProjectStore(did, id), {
    staleTime: 120_000,
    enabled: enabled && Boolean(did && id),
  })
}

/**
 * What the current project is, in the backend's words. The studio's own road is `useKnownVertical`, which
 * asks for nothing.
 */
export const useVertical = () => useMyProjectQuery().data?.vertical ?? null

const changeCurrent = (
  queryClient: QueryClient,
  change: (current: Project) => Project | undefined,
) =>
  queryClient.setQueryData<Project | null>(RQKEY_MY_PROJECT, now => (now ? change(now) : undefined))

/** A new answer about one project, for its own page and for the current project when it is that one. */
function keep(queryClient: QueryClient, project: Project) {
  queryClient.setQueryData(RQKEY_PROJECT(project.id), project)
  queryClient.setQueryData<Project | null>(RQKEY_MY_PROJECT, now =>
    !now || now.id === project.id ? project : now,
  )
}

/** For a business that becomes another one; the app has no page for it. */
export function useSetVerticalMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (vertical: Vertical) => setVertical(vertical),
    onSuccess({vertical}) {
      changeCurrent(queryClient, current => ({...current, vertical}))
      void refresh(queryClient, [RQKEY_MY_PROJECT])
    },
  })
}

/** For the current project; the app's own road is `useToggleCapability`, for any of them. */
export function useToggleCapabilityMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({projectId, ...change}: CapabilitySwitch & {projectId: string}) =>
      toggleCapabilities(projectId, change),
    onSuccess({capabilities, type}, {projectId}) {
      changeCurrent(queryClient, current =>
        current.id === projectId ? {...current, capabilities, type} : current,
      )
      void refresh(queryClient, [RQKEY_PROJECT(projectId), RQKEY_PROJECTS])
    },
  })
}

/** For a backend that learns from each press; the app tells it nothing of that kind. */
export function useRecordSignalMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({projectId, ...signal}: Signal & {projectId: string}) =>
      recordSignal(projectId, signal),
    onSuccess({signals}) {
      changeCurrent(queryClient, current => ({...current, behaviorSignals: signals}))
    },
  })
}

/** For single changes; the app's own road is `useSaveProject`, which saves a whole form. */
export function useUpdateProjectMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({projectId, ...changes}: ProjectChanges & {projectId: string}) =>
      updateProject(projectId, changes),
    onSuccess(project) {
      keep(queryClient, project)
      void refresh(queryClient, [RQKEY_PROJECTS])
    },
  })
}

/** Keeps a conversation with the assistant among those of a project. */
export function useKeepConversationMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({projectId, conversation}: {projectId: string; conversation: string}) =>
      addConversationToProject(projectId, conversation),
    onSuccess: () => void refresh(queryClient, [RQKEY_PROJECTS]),
  })
}

const inTurn = createOwnSerial()

/**
 * Keeps a post off the project's site, or lets it back. The backend takes the whole list, so it is made
 * from the record as it stands when the change before it has arrived.
 */
export function useHideOnSiteMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({projectId, key, hide}: {projectId: string; key: string; hide: boolean}) =>
      inTurn(projectId, async () => {
        const postsHidden = withHidden(await getProject(projectId), key, hide)
        return updateProject(projectId, {settings: {postsHidden}})
      }),
    onSuccess(project) {
      keep(queryClient, project)
      queryClient.setQueryData<Project[]>(RQKEY_PROJECTS, projects =>
        projects?.map(other => (other.id === project.id ? project : other)),
      )
      void refresh(queryClient, [RQKEY_PROJECTS])
    },
  })
}

/** The business is gone from the list at once, and comes back when the backend keeps it. */
export function useDeleteProjectMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (id: string) => deleteProject(id),
    async onMutate(id) {
      await queryClient.cancelQueries({queryKey: RQKEY_PROJECTS})
      const before = queryClient.getQueryData<Project[]>(RQKEY_PROJECTS)
      queryClient.setQueryData<Project[]>(RQKEY_PROJECTS, (now = []) =>
        now.filter(project => project.id !== id),
      )
      return before
    },
    onError(error, id, before) {
      const at = before?.findIndex(project => project.id === id) ?? -1
      if (!before || at < 0 || kindOf(error) === 'given-up') return
      queryClient.setQueryData<Project[]>(RQKEY_PROJECTS, (now = []) =>
        // A refresh may have brought it back already.
        now.some(project => project.id === id) ? now : now.toSpliced(at, 0, before[at]),
      )
    },
    onSuccess(_gone, id, before = []) {
      leaveBusinessProject(id)
      const kitchens = before.filter(isKitchen)
      if (kitchens.length === 1 && kitchens[0].id === id) void closeKitchen()
    },
    // Nobody asks for the project itself again, though its page may still be leaving.
    onSettled(_gone, error, id) {
      for (const key of OF_A_PROJECT) {
        void queryClient.invalidateQueries({
          queryKey: typeof key === 'string' ? [key] : key,
          predicate: ({queryKey}) => error !== null || !queryKey.includes(id),
        })
      }
    },
  })
}

/** Shows the account's posts on this project's site instead of any other's, or no longer. */
export function usePostsHereMutation(projectId: string) {
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn(on: boolean) {
      await toggleCapabilities(projectId, on ? {enable: ['blog']} : {disable: ['blog']})
      return on ? choosePostsSite(projectId) : stopPostsSite(projectId)
    },
    onSuccess(project, on) {
      keep(queryClient, project)
      queryClient.setQueryData<Project[]>(RQKEY_PROJECTS, projects =>
        projects?.map(other => {
          if (other.id === projectId) return project
          const gives = on && other.settings.postsOnWeb
          return gives ? {...other, settings: {...other.settings, postsOnWeb: false}} : other
        }),
      )
    },
    onSettled: () => void refresh(queryClient, [RQKEY_PROJECTS]),
  })
}
