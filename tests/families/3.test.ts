import { tryShare } from './share'

tryShare(3)
