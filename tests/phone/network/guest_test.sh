#!/bin/bash
# A phone on a desk changes nothing outside its root from startup to restart, regardless of its settings. The test runs
# in its own namespaces, where nothing else changes the machine.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/network.sh"

ip link set lo up
ip link add eth0 up type veth peer name far
for interface in eth0 far; do
    # Otherwise the kernel itself would change addresses and routes.
    echo 1 >"/proc/sys/net/ipv6/conf/$interface/disable_ipv6"
done
ip link set far up
ip address add 10.3.0.2/24 dev eth0
ip route add default via 10.3.0.1
echo "nameserver 10.3.0.53" >/run/resolv.conf
mount --bind /run/resolv.conf /etc/resolv.conf
mount -t tmpfs none /var/cache/fontconfig  # as on a machine whose font cache is empty
mkdir /run/home
export HOME=/run/home
Xvfb -displayfd 3 -nolisten unix -nolisten tcp 3>/run/display 2>/dev/null &
until_true test -s /run/display
DISPLAY=:$(</run/display)
export DISPLAY
unset DBUS_SESSION_BUS_ADDRESS
cp "$(command -v sleep)" /run/watchdogd  # on the board, the phone raises the priority of this program
/run/watchdogd infinity &
foreign=$!

machine() {
    ip -details address
    ip route show table all
    ip -6 route show table all
    grep -rs . /proc/sys/net/ipv4/conf /proc/sys/net/ipv6/conf /proc/sys/kernel/hostname || true
    grep -E "eth0|far" /proc/net/dev  # no frame was sent
    cat /etc/resolv.conf
    find "$HOME" /var/cache/fontconfig
    chrt -p "$foreign"
}

# The system calls that could change the machine: all that name a file to change, and those that need none.
CALLS=%file,%process,%clock,ioctl,socket,reboot,settimeofday,sethostname,sched_setscheduler,setpriority
CHANGES='O_(WRONLY|RDWR|CREAT|TRUNC)|^(mkdir|mknod|rename|unlink|rmdir|link|symlink|f?chmod|f?chown|truncate|utime|u?mount)'
CHANGES+='|^(execve|kill|reboot|settimeofday|clock_settime|clock_adjtime|adjtimex|sethostname|sched_setscheduler|setpriority)\('
CHANGES+='|SIOC(S|ADD|DEL|DIF)|AF_PACKET'
# A failed call on a file changes nothing, and would not change anything elsewhere unless it was to create the file.
IN_VAIN='/O_CREAT/!{/^(open|unlink|rmdir|f?chmod|f?chown|truncate|utime).* = -1 /d}'

# A sanitizer creates the directories of its report, which are outside the root. Here it reports to the log.
for options in ASAN_OPTIONS UBSAN_OPTIONS TSAN_OPTIONS; do
    export "$options=${!options% log_path=*}"
done

# live_as_guest ADDRESS NAME=VALUE NAME_SERVERS: with this environment variable, expects the phone to use these
# addresses
live_as_guest() {
    local before tracer changes status=0
    find /var/cache/fontconfig "$HOME" -mindepth 1 -delete
    before=$(machine)
    # With a filter by status, each call is on one line with its result.
    strace -f -y -s 256 -o /run/trace -e trace="$CALLS" -e status='!detached' -E "$2" "$PHONE_BUILD/deskphone" \
        >"$PHONE_ROOT/log" 2>&1 &
    tracer=$!
    until_started
    expect_setting IPADD "$1"
    expect_setting DNSSRVR "$3"
    bench key 5 menu ok
    bench hook off
    (umask 077 && echo "restart NULL" >"$PHONE_ROOT/tmp/invoke.dat")
    kill -USR2 "$(head -n1 /run/trace | cut -d' ' -f1)"
    wait "$tracer" || status=$?
    ((status == 75)) || fail "the phone ended with status $status"

    diff <(echo "$before") <(machine) || fail "the machine has changed"
    grep -q "rename.*$PHONE_ROOT" /run/trace || fail "the trace does not see the phone save its settings"
    # The sockets are in the root, too, and a pseudo-terminal belongs to the process that opens it.
    changes=$(sed '1d; s/^[0-9]* *//' /run/trace | sed -E "$IN_VAIN" | grep -E "$CHANGES" |
        grep -v -e "$PHONE_ROOT/" -e '"/dev/null"' -e '"/dev/ptmx"' \
            -e '"/proc/self/fd/[0-9]*/desk"' -e '"/proc/self/fd/[0-9]*/snmpd_socket"') || true
    [[ ! $changes ]] || fail "$changes"
}

until_true sh -c "ip link show eth0 | grep 'state UP' && ip link show far | grep 'state UP'"
ip link delete sw0
set_up NVIPADD=10.9.0.2 NVGIPADD=10.9.0.1 NVL2QVLAN=7 DOT1XSTAT=1 PHY1STAT=3 NVIPV6STAT=1 NVDHCPSTAT=3
live_as_guest 127.0.0.1 QT_QPA_PLATFORM=xcb 0.0.0.0
live_as_guest 10.3.0.2 PHONE_IFACE=eth0 10.3.0.53
live_as_guest 127.0.0.1 PHONE_HOST=namespace 0.0.0.0  # it is not alone in this network namespace
