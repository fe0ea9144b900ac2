import { tryShare } from './share'

tryShare(4)
